namespace Zelk.Scenes;

/// <summary>Tells beside a locked song how many keys the player has, or where they come from.</summary>
internal sealed class KeyHint : Behaviour
{
    public TranslatedText? text;

    protected override void OnEnable() => OnUpdate();

    protected override void OnUpdate()
    {
        var keys = UnlockProgressionConfig.KeyCount;
        text.SetTranslationKey(keys > 0 ? "Songs_LockedWithKeys" : "Songs_Locked");
        text.SetIntParam(keys);
    }
}
