// Light and fog of the scene.
uniform vec4 _AmbientColor;
uniform vec4 _LightColor;
uniform vec4 _LightDirection;
uniform vec4 _SceneFogColor;
uniform float _SceneFogDensity;
uniform vec4 _CameraPosition;

vec3 lightOn(vec3 normal)
{
    return _AmbientColor.rgb + _LightColor.rgb * max(dot(normal, -_LightDirection.xyz), 0.0);
}

vec3 throughFog(vec3 light, vec3 place)
{
    float thickness = distance(place, _CameraPosition.xyz) * _SceneFogDensity;
    return mix(_SceneFogColor.rgb, light, exp(-thickness * thickness));
}
