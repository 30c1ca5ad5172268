namespace Brenko.Engine;

/// <summary>A player as their platform shows them.</summary>
public interface IPlatformPlayer
{
    string Id { get; }

    string DisplayName { get; }

    /// <summary>Empty for somebody without a picture.</summary>
    string AvatarAddress { get; }

    /// <summary>Comes some time after it was first asked for.</summary>
    Texture? Avatar { get; }
}
