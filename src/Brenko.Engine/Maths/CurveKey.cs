namespace Brenko.Engine;

/// <summary>A point that a curve runs through, with its slopes before and after.</summary>
public struct CurveKey(float time, float value, float inTangent = 0f, float outTangent = 0f)
{
    [Flags]
    public enum Weighted { None = 0, In = 1, Out = 2, Both = 3 }

    public float time = time;
    public float value = value;
    public float inTangent = inTangent;
    public float outTangent = outTangent;
    public float inWeight = 1f / 3f;
    public float outWeight = 1f / 3f;
    public Weighted weightedMode;
}
