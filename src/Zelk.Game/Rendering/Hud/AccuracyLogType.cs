/*
 * Owns the text of one accuracy level and a pool of judgements that draw its letters.
 * SetupAccuracyType must run before Get, because it makes the pool. Get resets a judgement and
 * runs CheckMaterialUpdated, which the display also calls for the judgements in the log when it
 * updates its layout. Text, keywords and language mark are shared by the whole type, so the first
 * judgement checked after a change rebuilds the letters for the others as well.
 */
namespace Zelk.Rendering;

/// <summary>
/// The word for one level of accuracy. It is written once and never drawn by itself: every judgement that shows it
/// draws the same letters.
/// </summary>
public sealed class AccuracyLogType : Component
{
    public const string RainbowKeyword = "HUD_RAINBOW";
    private const int MadeAhead = 6, MostKept = 10000;

    /// <summary>Places of the judgements that this text serves.</summary>
    public IntRange validForOptionRange;

    private LocalComponentGetter<CustomText> baseTextMesh;
    private LocalComponentGetter<HdrMeshEffect> baseHdrMeshEffect;
    private ParentComponentGetter<DomeHud> _parentHud;
    /// <summary>
    /// Holds the translation generation that the letters were last built for; null forces a
    /// rebuild.
    /// </summary>
    private int? _languageChanged;

    [field: NotStored] public NoteTimingAccuracy AccuracyType { get; private set; }

    [field: NotStored] public ObjectPool<AccuracyLogInstance>? Pool { get; private set; }

    /// <param name="translationOverride">In place of the level's own word.</param>
    public void SetupAccuracyType(NoteTimingAccuracy accuracy, string? translationOverride = null)
    {
        AccuracyType = accuracy;
        if (baseHdrMeshEffect.TryGetValue(this, out var effect)) effect.ColorIndex = accuracy.GetPaletteIndex();
        SceneObject.Name = translationOverride ?? $"Accuracy{accuracy}";
        if (Get<TranslatedText>() is { } translated) translated.Translation = SceneObject.Name;
        if (baseTextMesh.TryGetValue(this, out var text))
        {
            // Builds the letters before the renderer goes off, since the judgements still draw
            // from it.
            text.ForceMeshUpdate();
            text.TextRenderer.Enabled = false;
        }
        Pool = new ObjectPool<AccuracyLogInstance>(
            () => new AccuracyLogInstance(this), static i => i.sceneObject.SetActiveIfNeeded(false),
            static i => Destroy(i.sceneObject), MostKept);
        // Releasing puts each one into the pool switched off, so the first six judgements need no
        // new object.
        for (var i = 0; i < MadeAhead; i++) Pool.Release(new AccuracyLogInstance(this));
    }

    public AccuracyLogInstance Get()
    {
        var instance = Pool!.Get();
        instance.Reset();
        CheckMaterialUpdated(instance);
        return instance;
    }

    /// <summary>Follows the player's language and taste.</summary>
    public void CheckMaterialUpdated(AccuracyLogInstance instance)
    {
        if (!baseTextMesh.TryGetValue(this, out var text) || !baseHdrMeshEffect.TryGetValue(this, out var effect) ||
            !_parentHud.TryGetValue(this, out var hud)) return;
        var isRainbow = AccuracyType == NoteTimingAccuracy.PerfectPlus &&
            PlayerSettingsProfileStore.Instance is { PlusJudgementAsRainbow: true };
        var keywords = isRainbow ? RainbowKeyword : "";
        if (effect.AdditionalKeywords.ThisOrEmpty() != keywords)
        {
            effect.AdditionalKeywords = keywords;
            text.Helper.ModifiedShaderValues = effect.ShaderModValues;
            // A new keyword changes the material, so the next step must rebuild the letters even
            // though the language is the same.
            _languageChanged = null;
        }
        if (Utils.UpdateValue(ref _languageChanged, TranslationSystem.GenerationId))
        {
            Get<TranslatedText>()?.ChangeText();
            text.ForceMeshUpdate();
        }
        instance.Show(text, hud.PlayState?.Container.Alive()?.RenderingLayerMask ?? 1);
    }

    protected override void OnDestroy() => Pool?.Dispose();
}
