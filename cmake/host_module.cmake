# host_module([SEPARATE] FOLDERS folder... USES folder... LINKS library... TESTS_USE folder... TEST_PARTS number
#   PRECOMPILES header...)
# makes a library of the folder's sources and, where there are any, one test program of its *_test.cpp files. FOLDERS
# names the subfolders that belong to it. USES names the other folders that it includes from; what only the tests
# include, a local server say, stands behind TESTS_USE. A long test program runs in TEST_PARTS, side by side.
# PRECOMPILES names headers that nearly all of its sources include.
#
# Sources are compiled several at a time, which takes half as long. So what is only a file's own needs a name that no
# other file of the folder has. Where each file speaks the language of another namespace, SEPARATE compiles them one by
# one.
#
# A folder that brings something into the running game has a file set_up.cpp. Its function SetUp::kit_ui(), named after
# the folder, registers component classes and fills slots. The host calls them all, from the ground up.
function(host_module)
  cmake_parse_arguments(MODULE "SEPARATE" "TEST_PARTS" "FOLDERS;USES;LINKS;TESTS_USE;PRECOMPILES" ${ARGN})
  file(RELATIVE_PATH folder ${CMAKE_SOURCE_DIR} ${CMAKE_CURRENT_SOURCE_DIR})
  string(REPLACE "/" "_" name ${folder})
  set_property(GLOBAL APPEND PROPERTY HOST_MODULES ${folder})

  set(places .)
  list(APPEND places ${MODULE_FOLDERS})
  set(patterns ${places})
  list(TRANSFORM patterns APPEND "/*.cpp")
  file(GLOB sources CONFIGURE_DEPENDS ${patterns} *.c)
  list(TRANSFORM places APPEND "/*_test.cpp")
  file(GLOB tests CONFIGURE_DEPENDS ${places})
  list(REMOVE_ITEM sources ${tests})
  list(TRANSFORM MODULE_USES REPLACE "/" "_")
  list(TRANSFORM MODULE_TESTS_USE REPLACE "/" "_")

  if(sources)
    if(NOT MODULE_SEPARATE)
      join_sources(sources)
    endif()
    add_library(${name} STATIC ${sources})
    set(scope PUBLIC)
  else()
    add_library(${name} INTERFACE)
    set(scope INTERFACE)
  endif()
  target_include_directories(${name} ${scope} ${CMAKE_SOURCE_DIR})
  target_link_libraries(${name} ${scope} ${MODULE_USES} ${MODULE_LINKS} Threads::Threads)
  precompile_headers(${name} HEADERS ${MODULE_PRECOMPILES} USES ${MODULE_USES})
  if(EXISTS ${CMAKE_CURRENT_SOURCE_DIR}/set_up.cpp)
    set_property(GLOBAL APPEND PROPERTY SET_UP_FOLDERS ${name})
  endif()

  if(tests)
    add_executable(${name}_test ${tests})
    target_link_libraries(${name}_test PRIVATE ${name} ${MODULE_TESTS_USE} tests_support GTest::gmock GTest::gtest_main)
    precompile_headers(${name}_test USES ${name} ${MODULE_USES})
    if(NOT MODULE_TEST_PARTS)
      set(MODULE_TEST_PARTS 1)
    endif()
    foreach(part RANGE 1 ${MODULE_TEST_PARTS})
      set(test ${folder})
      if(MODULE_TEST_PARTS GREATER 1)
        set(test "${folder} ${part}/${MODULE_TEST_PARTS}")
      endif()
      add_test(NAME ${test} COMMAND ${name}_test --gtest_brief=1 WORKING_DIRECTORY ${CMAKE_SOURCE_DIR})
      math(EXPR index "${part} - 1")
      set_tests_properties(${test} PROPERTIES
        ENVIRONMENT "GTEST_TOTAL_SHARDS=${MODULE_TEST_PARTS};GTEST_SHARD_INDEX=${index}")
    endforeach()
  endif()
endfunction()

# join_sources(SOURCES) puts files in place of the sources that the variable names, each of which includes some of them.
# The digest of a source's name tells its file, so a new one recompiles few others. The paths begin at the root of the
# checkout, so the compiler cache serves all checkouts.
function(join_sources variable)
  set(together ${${variable}})
  list(FILTER together INCLUDE REGEX "\\.cpp$")
  list(LENGTH together count)
  if(SOURCES_AT_A_TIME EQUAL 1 OR count LESS 2)
    return()
  endif()
  set(files 1)
  set(room ${SOURCES_AT_A_TIME})
  while(room LESS count)  # Doubled, so it seldom changes.
    math(EXPR files "${files} * 2")
    math(EXPR room "${room} * 2")
  endwhile()

  set(joined ${${variable}})
  list(REMOVE_ITEM joined ${together})
  foreach(source ${together})
    file(RELATIVE_PATH path ${CMAKE_SOURCE_DIR} ${source})
    string(SHA1 digest ${path})
    string(SUBSTRING ${digest} 0 4 digest)
    math(EXPR place "0x${digest} % ${files}")
    string(APPEND text_${place} "#include \"${path}\"\n")
  endforeach()
  math(EXPR last "${files} - 1")
  foreach(place RANGE ${last})
    if(text_${place})
      set(file ${CMAKE_CURRENT_BINARY_DIR}/joined_${place}.cpp)
      file(CONFIGURE OUTPUT ${file} CONTENT "${text_${place}}" @ONLY)
      list(APPEND joined ${file})
    endif()
  endforeach()
  set(${variable} ${joined} PARENT_SCOPE)
endfunction()

# precompile_headers(TARGET [HEADERS header...] USES target...)
#
# Most of the time for a file goes into headers that nearly all files include. A folder that states PRECOMPILES has such
# headers compiled once, for itself and for all above it: a target takes those of the highest such folder that it uses, by
# way of others too, and may add its own. Tests take those of engine/scene, together with the test library's.
function(precompile_headers target)
  cmake_parse_arguments(THESE "" "" "HEADERS;USES" ${ARGN})
  if(SOURCES_AT_A_TIME EQUAL 1)
    list(FILTER THESE_HEADERS EXCLUDE REGEX "/")  # Whoever changes one of ours compiles only what includes it.
  endif()
  get_property(folders GLOBAL PROPERTY FOLDERS_WITH_HEADERS)  # From the ground up.
  set(highest -1)
  foreach(used ${THESE_USES})
    get_property(folder GLOBAL PROPERTY HEADERS_FOR_${used})
    list(FIND folders "${folder}" height)
    if(height GREATER highest)
      set(highest ${height})
      set(source ${folder})
    endif()
  endforeach()

  get_target_property(type ${target} TYPE)
  if(THESE_HEADERS)
    get_property(headers GLOBAL PROPERTY HEADERS_OF_${source})
    list(APPEND headers ${THESE_HEADERS})
    set_property(GLOBAL PROPERTY HEADERS_OF_${target} ${headers})
    set_property(GLOBAL APPEND PROPERTY FOLDERS_WITH_HEADERS ${target})
    list(TRANSFORM headers REPLACE "(.+)" "<\\1>")
    target_precompile_headers(${target} PRIVATE ${headers})
    set(source ${target})
  elseif(target MATCHES "_test$")
    # Whose tests don't link the scene can't take its headers.
    if(TARGET test_headers AND (SOURCES_AT_A_TIME EQUAL 1 OR NOT source STREQUAL engine_base))
      target_precompile_headers(${target} REUSE_FROM test_headers)
    endif()
  elseif(source AND NOT type STREQUAL INTERFACE_LIBRARY)
    target_precompile_headers(${target} REUSE_FROM ${source})
  endif()
  set_property(GLOBAL PROPERTY HEADERS_FOR_${target} ${source})

  if(target STREQUAL engine_scene)
    get_property(headers GLOBAL PROPERTY HEADERS_OF_${source})
    list(TRANSFORM headers REPLACE "(.+)" "<\\1>")
    file(CONFIGURE OUTPUT test_headers.cpp CONTENT "")
    add_library(test_headers OBJECT EXCLUDE_FROM_ALL ${CMAKE_CURRENT_BINARY_DIR}/test_headers.cpp)
    target_link_libraries(test_headers PRIVATE engine_scene GTest::gmock)
    target_precompile_headers(test_headers PRIVATE ${headers} <gmock/gmock.h>)
  endif()
endfunction()

# An upgrade of the system changes its headers and leaves them old dates, so nothing would be made anew. This removes the
# precompiled headers whose sources differ from the sums that tools/compile wrote.
function(drop_outdated_headers)
  file(GLOB_RECURSE sums ${CMAKE_BINARY_DIR}/*.pch.sum)
  foreach(sum ${sums})
    execute_process(COMMAND sh -c "tail -n +2 \"$0\" | md5sum --check --status" ${sum}
      WORKING_DIRECTORY ${CMAKE_BINARY_DIR} RESULT_VARIABLE outdated)
    if(outdated)
      string(REGEX REPLACE "\\.sum$" "" headers ${sum})
      file(REMOVE ${headers})
    endif()
  endforeach()
endfunction()

# write_calls(FILE [HEADER header] NAMESPACE name FUNCTION function CALLS name... PARAMETERS text ARGUMENTS text) writes a
# source file with the function of the namespace, which calls all the others one after the other.
function(write_calls file)
  cmake_parse_arguments(WRITE "" "HEADER;NAMESPACE;FUNCTION;PARAMETERS;ARGUMENTS" "CALLS" ${ARGN})
  set(declared "")
  set(called "")
  set(include "")
  if(WRITE_HEADER)
    set(include "#include \"${WRITE_HEADER}\"\n\n")
  endif()
  foreach(name ${WRITE_CALLS})
    string(APPEND declared "void ${name}(${WRITE_PARAMETERS});\n")
    string(APPEND called "    ${name}(${WRITE_ARGUMENTS});\n")
  endforeach()
  file(CONFIGURE OUTPUT ${file} @ONLY CONTENT
"${include}namespace ${WRITE_NAMESPACE} {
${declared}
void ${WRITE_FUNCTION} {
${called}}
}
")
endfunction()
