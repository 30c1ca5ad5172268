namespace Zelk.Backgrounds;

/// <summary>Two colourings, the nearer one first, and what lies between them.</summary>
public readonly struct FacetedGroundSettingsBlendResult
{
    public readonly FacetedGroundSettings.Values a, b;

    /// <summary>How far it is from the nearer to the other one: never more than half.</summary>
    public readonly float t;

    /// <summary>
    /// The blend. Its pictures are those of the nearer one: who wants them to blend too uses both sides.
    /// </summary>
    public readonly FacetedGroundSettings.Values values;

    public FacetedGroundSettingsBlendResult(
        in FacetedGroundSettings.Values a, in FacetedGroundSettings.Values b, float t)
    {
        var isNearB = t >= 0.5f;
        (this.a, this.b) = isNearB ? (b, a) : (a, b);
        this.t = isNearB ? 1f - t : t;
        values = FacetedGroundSettings.Values.Lerp(this.a, this.b, this.t);
    }

    public FacetedGroundSettingsBlendResult LerpedTo(in FacetedGroundSettings.Values toValues, float amount) =>
        new(values, toValues, amount);
}
