/*
 * Builds the credits as child objects when enabled, and again only if the change count of the
 * config has moved. Each entry goes through Add, which makes either a copy of a template or a
 * spacer and records it in _createdObjects. A rebuild destroys what is recorded there before it
 * adds anything.
 */
namespace Zelk.UI;

/// <summary>Lists the credits below itself, and at their end which build this is.</summary>
public sealed class CreditsHandler : Behaviour
{
    private const float SpacerHeight = 18f;

    public CreditsConfig? credits;

    /// <summary>Each has a text somewhere below it.</summary>
    public SceneObject? titleTemplate, nameTemplate;

    /// <summary>Opens the log, which belongs to the build that made it.</summary>
    public SceneObject? logsTemplate;

    private readonly List<SceneObject> _createdObjects = [];
    /// <summary>
    /// Null until the first build, so that any count differs from it.
    /// </summary>
    [NotStored] private int? _createdForChangeCount;

    public void CreateCreditsIfNeeded()
    {
        if (!credits.IsAlive() || _createdForChangeCount == credits.changeCount) return;
        _createdForChangeCount = credits.changeCount;
        foreach (var old in _createdObjects) DestroyNow(old);
        _createdObjects.Clear();
        for (var i = 0; i < credits.categories.Count; i++)
        {
            // A gap goes between categories, not before the first: three categories have two.
            if (i > 0) Add("", null);
            Add(credits.categories[i].title?.Key, titleTemplate);
            foreach (var name in credits.categories[i].names) Add(name, nameTemplate);
            // The underscore only has to be something other than blank, or Add would make a spacer
            // and ignore the template.
            foreach (var template in credits.categories[i].templates) Add("_", template);
        }
        Add("", null);
        var commit = ZelkBuildInfo.GitCommit == "" ? "" : $" - {ZelkBuildInfo.GitCommit}";
        // Version 1.2, build 34 and commit ab12 would read "1.2 (34) - ab12"; with an empty commit
        // the dash goes too.
        Add($"{App.Version} ({ZelkBuildInfo.BuildNumber}){commit}", nameTemplate);
        if (FileUtils.GetPathToLogFile() == null) return;
        Add("", null);
        Add("Settings_Logs", logsTemplate);
    }

    /// <summary>Without a text, a gap.</summary>
    public void Add(string? keyOrName, SceneObject? template)
    {
        SceneObject made;
        if (string.IsNullOrWhiteSpace(keyOrName))
        {
            made = new SceneObject("Spacer", Transform, typeof(RectTransform));
            made.RectTransform!.SetSize(1, SpacerHeight);
            made.Add<LayoutElement>().PreferredHeight = SpacerHeight;
        }
        else
        {
            // Without its template an entry is left out, and no gap takes its place.
            if (!template.IsAlive()) return;
            made = SceneObject.Instantiate(template, Transform);
            made.SetActive(true);
            made.FindInDescendants<TranslatedText>(inactiveToo: true).SetTranslationKeyOrString(keyOrName);
        }
        _createdObjects.Add(made);
    }

    protected override void OnEnable() => CreateCreditsIfNeeded();
}
