namespace Brenko.Engine;

/// <summary>What a player with a headset does at a moment. Between two moments head and hands move evenly.</summary>
/// <param name="Time">In seconds since the start.</param>
/// <param name="Held">Buttons that are held from now to the next moment, such as "RightHand/trigger".</param>
public readonly record struct XrMoment(double Time, Pose Head, Pose LeftHand, Pose RightHand, params string[] Held);
