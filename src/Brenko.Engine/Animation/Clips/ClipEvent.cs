namespace Brenko.Engine;

/// <summary>A call that a clip makes when its time passes.</summary>
public readonly struct ClipEvent(float time, Action<SceneObject> call)
{
    public float Time { get; } = time;

    /// <summary>Calls what the event means below that object. An error is logged and goes no further.</summary>
    public void Send(SceneObject root)
    {
        try
        {
            call(root);
        }
        catch (Exception e)
        {
            Log.Exception(e, $"clip event at {Time} s of {root}");
        }
    }
}
