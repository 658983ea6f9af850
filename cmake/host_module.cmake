# host_module(USES folder... LINKS library... TESTS_USE folder...) makes a library of the folder's sources and,
# where there are any, one test program of its *_test.cpp files. USES names the other folders that it includes
# from; what only the tests include, a local server say, stands behind TESTS_USE.
function(host_module)
  cmake_parse_arguments(MODULE "" "" "USES;LINKS;TESTS_USE" ${ARGN})
  file(RELATIVE_PATH folder ${CMAKE_SOURCE_DIR} ${CMAKE_CURRENT_SOURCE_DIR})
  string(REPLACE "/" "_" name ${folder})

  file(GLOB sources CONFIGURE_DEPENDS *.cpp *.c)
  file(GLOB tests CONFIGURE_DEPENDS *_test.cpp)
  list(REMOVE_ITEM sources ${tests})
  list(TRANSFORM MODULE_USES REPLACE "/" "_")
  list(TRANSFORM MODULE_TESTS_USE REPLACE "/" "_")

  if(sources)
    add_library(${name} STATIC ${sources})
    set(scope PUBLIC)
  else()
    add_library(${name} INTERFACE)
    set(scope INTERFACE)
  endif()
  target_include_directories(${name} ${scope} ${CMAKE_SOURCE_DIR})
  target_link_libraries(${name} ${scope} ${MODULE_USES} ${MODULE_LINKS} Threads::Threads)

  if(tests)
    add_executable(${name}_test ${tests})
    target_link_libraries(${name}_test PRIVATE ${name} ${MODULE_TESTS_USE} tests_support GTest::gmock GTest::gtest_main)
    add_test(NAME ${folder} COMMAND ${name}_test --gtest_brief=1 WORKING_DIRECTORY ${CMAKE_SOURCE_DIR})
  endif()
endfunction()
