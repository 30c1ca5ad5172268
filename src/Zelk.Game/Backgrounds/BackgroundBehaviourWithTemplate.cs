namespace Zelk.Backgrounds;

/// <summary>Places copies of a template, which a song may replace by its key.</summary>
public class BackgroundBehaviourWithTemplate : BackgroundBehaviour
{
    public virtual string ResolvedReplacementKey => "";
}
