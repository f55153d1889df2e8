# Compiler cache, fast linker, warnings, sanitizers, and the helpers that turn a folder into a target.

find_program(CCACHE ccache)
if(CCACHE)
  # Paths relative to the checkout, so that every checkout on a machine shares one cache.
  set(CMAKE_CXX_COMPILER_LAUNCHER ${CMAKE_COMMAND} -E env CCACHE_BASEDIR=${CMAKE_SOURCE_DIR} ${CMAKE_SOURCE_DIR}/cmake/compile)
endif()
find_program(MOLD mold)
if(MOLD)
  add_link_options(-fuse-ld=mold)
endif()

# g++ 12 warns of overflows inside std::string that can't happen, and takes sources that compile together for headers.
add_compile_options(-Wall -Wextra -Wno-missing-field-initializers -Wno-stringop-overflow -Wno-restrict
  -Wno-subobject-linkage -fpch-preprocess)
if(CHECKED)
  set(CMAKE_CXX_FLAGS_RELEASE "-O0 -g1")
  # Bad pointers are the address sanitizer's business: without those three checks there is a quarter less code.
  # Programs at a fixed address start faster, and every test is a start.
  add_compile_options(-fsanitize=address,undefined -fno-sanitize=null,object-size,alignment
    -fno-sanitize-recover=undefined -fno-omit-frame-pointer -fno-pie)
  add_link_options(-fsanitize=address,undefined -no-pie)
  add_compile_definitions(CHECKED)
else()
  set(CMAKE_CXX_FLAGS_RELEASE "-O2 -g1")
endif()

function(use_common target)
  target_link_libraries(${target} PRIVATE common)
  target_precompile_headers(${target} REUSE_FROM common)
endfunction()

# compiled_together(out source…): about eight files become one unit, since most of a compilation is the headers.
# The units name files relative to the checkout, so that all checkouts share the compiler cache; which file goes where
# hangs on its own name alone, so a new file changes one unit. Names that are local to a file differ within a folder.
function(compiled_together out)
  list(LENGTH ARGN count)
  set(units 1)
  while(count GREATER 8)
    math(EXPR units "${units} * 2")
    math(EXPR count "(${count} + 1) / 2")
  endwhile()
  foreach(source IN LISTS ARGN)
    cmake_path(RELATIVE_PATH source BASE_DIRECTORY ${CMAKE_SOURCE_DIR})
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

# add_folder(name folder [EXCEPT file…]): all sources below the folder as one object library.
function(add_folder name folder)
  cmake_parse_arguments(ARG "" "" "EXCEPT" ${ARGN})
  file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${folder}/*.cpp)
  foreach(file IN LISTS ARG_EXCEPT)
    list(REMOVE_ITEM sources ${CMAKE_CURRENT_SOURCE_DIR}/${folder}/${file})
  endforeach()
  if(sources)
    compiled_together(${name} ${sources})
    add_library(${name} OBJECT ${${name}})
    target_include_directories(${name} PRIVATE ${CMAKE_SOURCE_DIR})
    use_common(${name})
  endif()
endfunction()

# add_program(name main.cpp [more object libraries…]): the whole game behind one main function.
function(add_program name main)
  if(EXISTS ${CMAKE_CURRENT_SOURCE_DIR}/${main})
    add_executable(${name} ${main})
    use_common(${name})
    foreach(library IN LISTS GAME ARGN)
      if(TARGET ${library})
        target_link_libraries(${name} PRIVATE ${library})
      endif()
    endforeach()
  endif()
endfunction()
