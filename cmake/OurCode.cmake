# our_code(TARGET [HEADER]): compiles a target as our own code, with a precompiled header (cmake/Precompiled.h).
#
# CMake's own precompiled headers name absolute paths, so that ccache never finds in one clone what another has built.
# Here everything is relative to the build folder, and all clones and worktrees of a machine share their objects.

find_program(CCACHE ccache)
if(CCACHE)
    set(CMAKE_CXX_COMPILER_LAUNCHER ${CMAKE_COMMAND} -E env
        CCACHE_BASEDIR=${CMAKE_SOURCE_DIR}
        CCACHE_NOHASHDIR=1
        CCACHE_PCH_EXTSUM=1
        CCACHE_SLOPPINESS=pch_defines,time_macros,include_file_mtime,include_file_ctime
        ${CCACHE})
endif()
set(COMMON_FLAGS "SHELL:-Xclang -fno-pch-timestamp" -fdebug-prefix-map=${CMAKE_SOURCE_DIR}=.)

add_library(settings INTERFACE)
target_include_directories(settings INTERFACE ${CMAKE_SOURCE_DIR}/src)
target_link_libraries(settings INTERFACE PkgConfig::LIBRARIES Threads::Threads)
target_compile_options(settings INTERFACE ${COMMON_FLAGS}
    -Wall -Wextra -Wnon-virtual-dtor -Wno-overloaded-virtual -Wno-unused-parameter
    -Wno-missing-field-initializers -Wno-missing-designated-field-initializers)
target_compile_definitions(settings INTERFACE
    $<$<CONFIG:Debug>:GLINTMERE_DEBUG=1>
    $<$<BOOL:${GLINTMERE_DRIVE}>:GLINTMERE_DRIVE=1>)
set(SANITIZERS)
if(GLINTMERE_SANITIZERS)
    set(SANITIZERS -O1 -fsanitize=address,undefined -fno-sanitize-recover=undefined -fno-omit-frame-pointer)
    target_compile_options(settings INTERFACE ${SANITIZERS})
    target_link_options(settings INTERFACE -fsanitize=address,undefined)
endif()

# Each clone makes its own, since one names the folder that it was made in. ccache tells them by the .sum beside it.
function(precompile name)
    string(TOUPPER "CMAKE_CXX_FLAGS_${CMAKE_BUILD_TYPE}" flags)
    separate_arguments(flags UNIX_COMMAND "${CMAKE_CXX_FLAGS} ${${flags}}")
    set(header ${CMAKE_SOURCE_DIR}/cmake/${name}.h)
    set(compile ${CMAKE_CXX_COMPILER} ${flags} -std=c++20 ${SANITIZERS}
        -Xclang -fno-pch-timestamp -fdebug-prefix-map=${CMAKE_SOURCE_DIR}=. -x c++-header ${header})
    add_custom_command(OUTPUT ${name}.pch
        COMMAND ${compile} -E -P -o ${name}.pch.sum
        COMMAND ${compile} -MD -MT ${name}.pch -MF ${name}.pch.d -o ${name}.pch
        DEPENDS ${header} DEPFILE ${name}.pch.d
        COMMENT "Precompiling ${name}.h" VERBATIM)
    add_custom_target(${name} DEPENDS ${name}.pch)
endfunction()
precompile(Precompiled)
precompile(PrecompiledTests)

function(our_code target)
    set(header Precompiled)
    if(ARGC GREATER 1)
        set(header ${ARGV1})
    endif()
    target_link_libraries(${target} PRIVATE settings)
    # Not validated, since it may come from another clone; the build itself knows when it is out of date.
    target_compile_options(${target} PRIVATE "SHELL:-Xclang -fno-validate-pch" "SHELL:-include-pch ${header}.pch")
    add_dependencies(${target} ${header})
    get_target_property(sources ${target} SOURCES)
    set_property(SOURCE ${sources} APPEND PROPERTY OBJECT_DEPENDS ${CMAKE_BINARY_DIR}/${header}.pch)
endfunction()
