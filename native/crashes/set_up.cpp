/*
 * Offers one call that registers the crash reporter with the program.
 */
#include "native/crashes/reporter.h"

namespace SetUp {

void native_crashes() { Crashes::Register(); }

}  // namespace SetUp
