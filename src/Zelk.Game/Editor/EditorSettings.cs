/*
 * Answers every switch of IEditorSettings with a fixed value, so nothing can change them during a
 * run. Callers reach the object through Instance, which creates it at first use; the private
 * constructor keeps other classes from making their own.
 */
namespace Zelk.Editor;

/// <summary>What holds in every game that players get: no tool of development takes part.</summary>
public sealed class EditorSettings : IEditorSettings
{
    public const bool IsEditor = false, IsBuild = true;

    private static EditorSettings? _instance;

    private EditorSettings()
    {
    }

    public static IEditorSettings Instance => _instance ??= new EditorSettings();

    public bool StreamFromAssetBundles => true;

    public bool PauseGameOnFocusLost => true;

    public bool DoMeshWrapInstantly => false;

    public bool PreviewSelectedLighting => false;

    public bool DisableTutorials => false;

    public bool FixUpAssetBundles => false;

    public bool AllowBackgroundTemplateSelection => false;

    public bool InstantiateBackgroundsAsTemplates => false;

    public bool InstantiateObjectsAsTemplates => false;

    public bool AutoLaunchXR => false;
}
