namespace Zelk.Services;

/// <summary>The side of the picture in pixels.</summary>
public enum AvatarSize
{
    Small = 32,
    Medium = 64,
    Large = 184,
}
