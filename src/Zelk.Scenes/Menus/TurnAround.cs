namespace Zelk.Scenes;

/// <summary>Turns without end, so that the player sees that something goes on.</summary>
public sealed class TurnAround : Behaviour
{
    public float turnsPerSecond = 0.6f;

    protected override void OnUpdate() =>
        Transform.LocalEuler = new Vector3(0f, 0f, (float)(Clock.UnscaledNow * turnsPerSecond % 1.0) * -360f);
}
