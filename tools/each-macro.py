N=64
out=[]
out.append('#pragma once\n// ENGINE_EACH(F, context, a, b, ...) writes F(context, a) F(context, b) ... for up to %d names. Counted macros compile\n// several times faster than recursive ones. Written by tools/each-macro.py.\n' % N)
out.append('#define ENGINE_EACH_0(F, C)')
for i in range(1,N+1):
    out.append(f'#define ENGINE_EACH_{i}(F, C, A, ...) F(C, A) ENGINE_EACH_{i-1}(F, C __VA_OPT__(,) __VA_ARGS__)')
args=', '.join(f'A{i}' for i in range(1,N+1))
nums=', '.join(str(i) for i in range(N,-1,-1))
out.append(f'#define ENGINE_PICK(Z, {args}, COUNT, ...) COUNT')
out.append(f'#define ENGINE_COUNT(...) ENGINE_PICK(0 __VA_OPT__(,) __VA_ARGS__, {nums})')
out.append('#define ENGINE_JOIN_(A, B) A##B\n#define ENGINE_JOIN(A, B) ENGINE_JOIN_(A, B)')
out.append('#define ENGINE_EACH(F, C, ...) ENGINE_JOIN(ENGINE_EACH_, ENGINE_COUNT(__VA_ARGS__))(F, C __VA_OPT__(,) __VA_ARGS__)')
print('\n'.join(out))
