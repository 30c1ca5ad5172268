/*
 * Moves keyboard focus between the track and the controls of the editor's panels. UpdatePanelKeys
 * reads the keys, then settles s_panelsHaveKeys, then places the focus frame, which relies on that
 * flag. While PanelsHaveKeys is true, AllowUICommands holds too, so ReadInput marks the input as
 * taken and CheckCommand refuses track commands.
 */
namespace Zelk.Editor;

/// <summary>
/// The panels without a mouse: Submit leads there, steps lead from one control to the next, and Cancel leads back to the
/// track. Until then the editor has no keys.
/// </summary>
public sealed partial class TrackEditorGUI
{
    /// <summary>Steps to the side count less than those ahead.</summary>
    private const float AsideWeight = 6f;

    private static readonly (ZelkCommands Command, Vector2 Direction)[] PanelSteps =
    [
        (ZelkCommands.Up, Vector2.UnitY), (ZelkCommands.Down, -Vector2.UnitY),
        (ZelkCommands.Left, -Vector2.UnitX), (ZelkCommands.Right, Vector2.UnitX),
    ];

    private static bool s_panelsHaveKeys;

    /// <summary>Somebody was typing, or choosing from a list. The key that ended it means nothing else.</summary>
    private static int s_controlHadKeysOnFrame;

    /// <summary>Lies around the control that has the keys.</summary>
    public RectTransform? panelFocus;

    /// <summary>Keys speak to a control, and not to the track.</summary>
    public static bool PanelsHaveKeys => s_panelsHaveKeys && UIUtils.SelectedObject is { ActiveInHierarchy: true } selected &&
        Instance.Alive() is { } editor && selected.Transform.IsChildOf(editor.Transform);

    private void UpdatePanelKeys()
    {
        // The frame is noted as long as a text, list or question has the keys. If that was last so
        // on frame 100, frame 101 is skipped and keys are read again from 102.
        if (ZuNavigableInputField.IsAnInputFieldActive || CustomDropdown.AnyDropdownActive || ModalMessageDialog.Instance is { IsActive: true })
            s_controlHadKeysOnFrame = Clock.Frame;
        else if (s_controlHadKeysOnFrame < Clock.Frame - 1 && ZuNavigable.CanUseShortcut) ReadPanelKeys();
        // The property includes the flag itself, so this can only clear it, as when the selected
        // control is hidden. Only SelectControl turns it on.
        s_panelsHaveKeys = PanelsHaveKeys;
        ShowPanelFocus();
    }

    private void ReadPanelKeys()
    {
        if (!PanelsHaveKeys)
        {
            if (!Track.IsEditing || !InputMapping.GetKeyDown(ZelkCommands.Submit)) return;
            // If no control is found, null leaves the keys with the track.
            SelectControl(IsClipInfoMode ? ClipInfoEditorPanel.Alive()?.FirstControl : InfoPanel?.SceneObject.FindInDescendants<Selectable>());
            ZuNavigable.UsedShortcut();
        }
        else if (InputMapping.GetKeyDown(ZelkCommands.Cancel))
        {
            SelectControl(null);
            ZuNavigable.UsedShortcut();
        }
        else
            foreach (var (command, direction) in PanelSteps)
                if (InputMapping.GetKeyDown(command) && FindNextControl((RectTransform)UIUtils.SelectedObject!.Transform, direction) is { } next)
                {
                    // One step a frame: going on would measure a second pressed direction from the
                    // newly selected control.
                    SelectControl(next);
                    return;
                }
    }

    private static void SelectControl(Selectable? control)
    {
        s_panelsHaveKeys = control != null;
        UIUtils.SelectedObject = control?.SceneObject;
    }

    private Selectable? FindNextControl(RectTransform from, Vector2 direction)
    {
        // The list is borrowed from a pool and goes back when the method ends, so it must not be
        // kept.
        using var controls = ListPool<Selectable>.GetBorrowBlock();
        SceneObject.GetAllInDescendants(controls.List);
        Selectable? best = null;
        var shortest = float.PositiveInfinity;
        var start = GetPlace(from);
        foreach (var control in controls.List)
        {
            if (!control.IsActiveAndEnabled || !control.IsInteractable() || control.RectTransform == from) continue;
            var (way, isInLine) = ZuNavigable.GetDirectionVectorFromToRect(start, GetPlace(control.RectTransform), direction);
            var ahead = Vector2.Dot(way, direction);
            // The lowest score wins. A control 50 ahead and 10 aside, out of line, scores 50 + 6 *
            // 10 = 110 and loses to one 100 straight ahead.
            var distance = ahead + (isInLine ? 0f : AsideWeight * (way - direction * ahead).Length());
            if (ahead <= 0f || distance >= shortest) continue;
            (best, shortest) = (control, distance);
        }
        return best;
    }

    /// <summary>
    /// Measured relative to the editor's transform, so controls under different parents can be
    /// compared.
    /// </summary>
    private Rect GetPlace(RectTransform control) => TransformUtils.GetRelativeBoundsOfRectTransform(Transform, control);

    private void ShowPanelFocus()
    {
        if (panelFocus.Alive() is not { } focus) return;
        focus.SceneObject.SetActiveIfNeeded(s_panelsHaveKeys);
        if (!s_panelsHaveKeys) return;
        var place = GetPlace((RectTransform)UIUtils.SelectedObject!.Transform);
        (focus.AnchoredPosition, focus.SizeDelta) = (place.Center, place.Size + new Vector2(4f));
        // The last sibling is drawn over the others.
        focus.SiblingIndex = Transform.ChildCount - 1;
    }
}
