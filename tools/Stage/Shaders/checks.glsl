// Stands in front of each shader that is checked. Functions for which GLSL doesn't promise a result with every argument are
// replaced, so that such arguments are counted first. A line with genType stands for four: float, vec2, vec3 and vec4.
// `fault` is an index of UndefinedResults.faults.
buffer Counters { uint counters[]; };
bool check_failed = false;

void check_report(bool isFault, int line, int fault) {
    if (!isFault) return;
    atomicAdd(counters[FIRST_COUNTER + line * FAULT_COUNT + fault], 1u);
    check_failed = true;
}

vec4 check_all(float x) { return vec4(x); }
vec4 check_all(vec2 x) { return x.xyxy; }
vec4 check_all(vec3 x) { return x.xyzz; }
vec4 check_all(vec4 x) { return x; }

// All comparisons are also false for what isn't a number.
genType check_positive(genType x, int line) { check_report(!all(greaterThan(check_all(x), vec4(0.0))), line, 0); return x; }
genType check_root(genType x, int line) { check_report(!all(greaterThanEqual(check_all(x), vec4(0.0))), line, 0); return x; }
genType check_base(genType x, genType y, int line) { check_report(!all(greaterThanEqual(check_all(x), vec4(0.0))) || !all(greaterThan(check_all(x) + max(check_all(y), 0.0), vec4(0.0))), line, 1); return x; }
genType check_direction(genType x, int line) { check_report(!(length(x) > 0.0), line, 2); return x; }
genType check_above(genType x, genType lower, int line) { check_report(!all(greaterThan(check_all(x), check_all(lower))), line, 3); return x; }
genType check_notBelow(genType x, genType lower, int line) { check_report(!all(greaterThanEqual(check_all(x), check_all(lower))), line, 3); return x; }
int check_notBelow(int x, int lower, int line) { check_report(x < lower, line, 3); return x; }
genType check_sine(genType x, int line) { check_report(!all(lessThanEqual(abs(check_all(x)), vec4(1.0))), line, 4); return x; }
genType check_atan(int line, genType x) { return atan(x); }
genType check_atan(int line, genType y, genType x) { check_report(!all(greaterThan(abs(check_all(y)) + abs(check_all(x)), vec4(0.0))), line, 4); return atan(y, x); }
genType check_divisor(genType x, int line) { check_report(!all(greaterThan(abs(check_all(x)), vec4(0.0))), line, 5); return x; }
int check_divisor(int x, int line) { check_report(x == 0, line, 5); return x; }
void check_result(genType x, int line) { check_report(any(equal(floatBitsToUint(check_all(x)) & 0x7F800000u, uvec4(0x7F800000u))), line, 6); }

// Stands for the value of a variable that hasn't been set: it isn't a number.
float check_unset = uintBitsToFloat(0x7FC00000u);

#define sqrt(x) sqrt(check_root(x, __LINE__))
#define inversesqrt(x) inversesqrt(check_positive(x, __LINE__))
#define log(x) log(check_positive(x, __LINE__))
#define log2(x) log2(check_positive(x, __LINE__))
#define pow(x, y) pow(check_base(x, y, __LINE__), y)
#define normalize(x) normalize(check_direction(x, __LINE__))
#define smoothstep(low, high, x) smoothstep(low, check_above(high, low, __LINE__), x)
#define clamp(x, low, high) clamp(x, low, check_notBelow(high, low, __LINE__))
#define asin(x) asin(check_sine(x, __LINE__))
#define acos(x) acos(check_sine(x, __LINE__))
#define mod(x, y) mod(x, check_divisor(y, __LINE__))
