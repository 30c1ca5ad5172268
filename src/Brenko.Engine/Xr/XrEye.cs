namespace Brenko.Engine;

/// <summary>How one eye sees the frame that is being drawn.</summary>
/// <param name="Pose">In the tracked room.</param>
/// <param name="View">How far it sees to each side, a unit before it: headsets see further out than in.</param>
public readonly record struct XrEye(Pose Pose, Rect View, Int2 PictureSize);
