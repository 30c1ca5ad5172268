namespace Zelk.Scenes;

/// <summary>Shows in a warning colour where points were lost, so that the eye finds what needs practice.</summary>
public sealed class ShareLight : Behaviour
{
    private const int Good = 90, Fair = 70;

    public TranslatedText? share;

    protected override void OnUpdate()
    {
        if (!share.IsAlive() || share.SceneObject.Get<HdrMeshEffect>() is not { } light) return;
        light.ColorIndex = share.IntParam1 >= Good ? MenuColor.Fresh : share.IntParam1 >= Fair ? MenuColor.Warm : MenuColor.Alarm;
    }
}
