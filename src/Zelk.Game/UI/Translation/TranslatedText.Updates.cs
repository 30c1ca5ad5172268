namespace Zelk.UI;

/// <summary>Texts that have changed wait for the end of the frame; a new language changes them all.</summary>
public partial class TranslatedText
{
    private static readonly UnorderedArray<TranslatedText> _allActive = new();
    private static readonly UnorderedArray<TranslatedText> _needsUpdateList = new();
    private static int _translationsChangeCount;

    static TranslatedText()
    {
        Hook();
        StaticState.OnReset(static () =>
        {
            _allActive.Clear();
            _needsUpdateList.Clear();
            _translationsChangeCount = 0;
            Hook();
        });

        static void Hook() => LatestExecutionOrder.OnUpdate += UpdateChangedTexts;
    }

    public static void UpdateChangedTexts()
    {
        var isNewGeneration = Utils.UpdateValue(ref _translationsChangeCount, TranslationSystem.GenerationId);
        var changed = isNewGeneration ? _allActive : _needsUpdateList;
        for (var i = 0; i < changed.Length; i++)
            changed[i].ChangeText();
        // Some may wait while they are switched off. They show the right text when they come back.
        for (var i = 0; i < _needsUpdateList.Length; i++)
            _needsUpdateList[i]._isInNeedsUpdateList = false;
        _needsUpdateList.Clear();
    }

    /// <summary>Looks at its text again at the end of the frame's updates.</summary>
    public void RegisterForUpdate()
    {
        if (_isInNeedsUpdateList || !this.IsPartOfScene())
            return;
        _isInNeedsUpdateList = true;
        _needsUpdateList.Add(this);
    }

    protected override void OnEnable()
    {
        ChangeText();
        _allActive.Add(this);
    }

    protected override void OnDisable() => _allActive.Remove(this);
}
