// What every object in the world shares: the values of its mesh and its place, alone or as one of many instances.
#ifdef VERTEX
layout(location = 0) in vec3 position;
layout(location = 1) in vec3 normal;
layout(location = 2) in vec4 color;
layout(location = 3) in vec4 uv0;
layout(location = 4) in vec4 uv1;
layout(location = 5) in vec4 uv2;
layout(location = 6) in vec4 uv3;
layout(location = 7) in float bone;
uniform mat4 _ViewProjection;

#if defined(INSTANCED)
layout(location = 8) in mat4 instanceToWorld;
mat4 objectToWorld() { return instanceToWorld; }
#elif defined(SKINNED)
uniform mat4 _Bones[32];
mat4 objectToWorld() { return _Bones[int(bone + 0.5)]; }
#else
uniform mat4 _ObjectToWorld;
mat4 objectToWorld() { return _ObjectToWorld; }
#endif

vec3 worldPosition() { return (objectToWorld() * vec4(position, 1.0)).xyz; }

// Right as long as the scale is the same on all axes.
vec3 worldNormal() { return normalize(mat3(objectToWorld()) * normal); }
#endif
