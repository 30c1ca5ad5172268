// Things on the track are made flat: x is the angle round the wheel in radians, y the height above the track, z the way
// along it. Here they are bent round the wheel, whose top touches the path.
#ifdef VERTEX
uniform mat4 _WheelRotation;
uniform float _AngleOffset;

vec3 bendRoundWheel(vec3 flat_, out float angle)
{
    angle = flat_.x + _AngleOffset;
    vec3 onRim = vec3(sin(angle), cos(angle), 0.0) * (1.0 + flat_.y) - vec3(0.0, 1.0, 0.0);
    return mat3(_WheelRotation) * onRim + vec3(0.0, 0.0, flat_.z);
}
#endif
