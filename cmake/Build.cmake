# Compiler cache, fast linker, warnings, sanitizers, and the helpers that turn a folder into a target.

find_program(CCACHE ccache)
if(CCACHE)
  # Paths relative to the checkout, so that every checkout on a machine shares one cache.
  set(CMAKE_CXX_COMPILER_LAUNCHER ${CMAKE_COMMAND} -E env CCACHE_BASEDIR=${CMAKE_SOURCE_DIR} ${CMAKE_SOURCE_DIR}/cmake/compile)
  set(CMAKE_CXX_COMPILE_OPTIONS_USE_PCH -Xclang -include-pch -Xclang <PCH_FILE>)  # its source's path would stay absolute
endif()
find_program(MOLD mold)
if(MOLD)
  add_link_options(-fuse-ld=mold)
endif()

# The standard library's stable sort calls a function that it has itself marked as deprecated.
add_compile_options(-Wall -Wextra -Wno-missing-field-initializers -Wno-mismatched-tags -Wno-deprecated-declarations
  -Werror=unused-result  # a request that nobody sends
  "SHELL:-Xclang -fno-pch-timestamp")
# The experience of each level must come out as on the server, which rounds after every step. Processors that fuse a
# multiplication with an addition (ARM64) would round only once.
add_compile_options(-ffp-contract=off)
if(CHECKED)
  set(OPTIMISED 0 CACHE STRING "the level of a checked build; with 1 the long trials take half as long")
  set(CMAKE_CXX_FLAGS_RELEASE "-O${OPTIMISED} -gline-tables-only")
  add_compile_definitions(CHECKED _GLIBCXX_ASSERTIONS)
  # Programs at a fixed address start faster, and every test is a start.
  add_compile_options(-fno-pie)
  add_link_options(-no-pie)
  if(SANITIZED)
    # Bad pointers are the address sanitizer's business: without those checks there is a quarter less code.
    add_compile_options(-fsanitize=address,undefined -fno-sanitize=null,object-size,alignment,function
      -fno-sanitize-recover=undefined)
    add_link_options(-fsanitize=address,undefined)
  endif()
else()
  set(CMAKE_CXX_FLAGS_RELEASE "-O2 -gline-tables-only")
endif()

# add_precompiled(name path): src/path.h, compiled once for all who say use_precompiled(target name).
function(add_precompiled name path)
  add_library(${name} OBJECT src/${path}.cpp)
  target_link_libraries(${name} PUBLIC libraries)
  target_precompile_headers(${name} PRIVATE <${path}.h>)  # by name: the same in every checkout
endfunction()

function(use_precompiled target name)
  target_link_libraries(${target} PRIVATE ${name})
  target_precompile_headers(${target} REUSE_FROM ${name})
endfunction()

# compiled_together(out source…): about eight files become one unit, since most of a compilation is the headers.
# Sources are named relative to the checkout, so that all checkouts share the compiler cache; which one goes where hangs
# on its own name alone, so a new file changes one unit. Names that are local to a file differ within a folder.
function(compiled_together out)
  list(LENGTH ARGN count)
  set(units 1)
  while(count GREATER 8)
    math(EXPR units "${units} * 2")
    math(EXPR count "(${count} + 1) / 2")
  endwhile()
  foreach(source IN LISTS ARGN)
    string(MD5 hash ${source})
    string(SUBSTRING ${hash} 0 4 hash)
    math(EXPR unit "0x${hash} % ${units}")
    string(APPEND text_${unit} "#include \"${source}\"\n")
  endforeach()
  math(EXPR last "${units} - 1")
  foreach(unit RANGE ${last})
    if(text_${unit})
      set(file ${CMAKE_BINARY_DIR}/units/${out}-${unit}.cpp)
      file(CONFIGURE OUTPUT ${file} CONTENT "${text_${unit}}" @ONLY)
      list(APPEND files ${file})
    endif()
  endforeach()
  set(${out} ${files} PARENT_SCOPE)
endfunction()

# add_folder(name folder [HEADER precompiled] [EXCEPT file or folder…]): all sources below the folder as one object library.
function(add_folder name folder)
  cmake_parse_arguments(ARG "" "HEADER" "EXCEPT" ${ARGN})
  if(NOT ARG_HEADER)
    set(ARG_HEADER common)
  endif()
  file(GLOB_RECURSE sources RELATIVE ${CMAKE_SOURCE_DIR} CONFIGURE_DEPENDS ${folder}/*.cpp)
  foreach(file IN LISTS ARG_EXCEPT)
    list(FILTER sources EXCLUDE REGEX "^${folder}/${file}(/|$)")
  endforeach()
  if(sources)
    compiled_together(${name} ${sources})
    add_library(${name} OBJECT ${${name}})
    target_include_directories(${name} PRIVATE ${CMAKE_SOURCE_DIR})
    use_precompiled(${name} ${ARG_HEADER})
  endif()
endfunction()

# add_program(name main.cpp [more object libraries…]): the whole game behind one main function.
function(add_program name main)
  if(EXISTS ${CMAKE_CURRENT_SOURCE_DIR}/${main})
    add_executable(${name} ${main})
    use_precompiled(${name} common)
    foreach(library IN LISTS GAME ARGN)
      if(TARGET ${library})
        target_link_libraries(${name} PRIVATE ${library})
      endif()
    endforeach()
  endif()
endfunction()
