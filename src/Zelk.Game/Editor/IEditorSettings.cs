/*
 * Read-only switches that let callers ask for a behaviour without knowing who decides it.
 * EditorSettings implements them, so a new switch needs an answer there too.
 */
namespace Zelk.Editor;

/// <summary>How the game behaves while it is developed.</summary>
public interface IEditorSettings
{
    bool StreamFromAssetBundles { get; }

    bool PauseGameOnFocusLost { get; }

    bool DoMeshWrapInstantly { get; }

    bool PreviewSelectedLighting { get; }

    bool DisableTutorials { get; }

    bool FixUpAssetBundles { get; }

    bool AllowBackgroundTemplateSelection { get; }

    bool InstantiateBackgroundsAsTemplates { get; }

    bool InstantiateObjectsAsTemplates { get; }

    bool AutoLaunchXR { get; }
}
