namespace Zelk.Scenes;

/// <summary>The keys that a player has left, on the bar of their level. They lead to the songs that they open.</summary>
internal static class KeyCount
{
    /// <param name="place">Its middle, from the anchor.</param>
    public static void Add(RectTransform panel, UnlockProgressionDisplay display, Vector2 anchor, Vector2 place)
    {
        var keys = panel.Box("Keys", 40f, 24f, anchor: anchor);
        // It grows as soon as there are keys.
        keys.LocalScale = Vector3.Zero;
        (keys.Pivot, keys.AnchoredPosition) = (At.Middle, place);
        keys.ButtonGround().SceneObject.Get<ZuNavigableButton>()!.To(nameof(GameStateManager.GameState.TrackUnlocksMenu));
        keys.NeverFirst();
        keys.AddKey(16f, 7f, 0f, At.Left);
        display.keyCount = keys.Fill("Text", 24f, 0f, 5f).Label("SongText", 14f, TextAlignment.Center, MenuColor.Soft);
        display.keyCount.ParameterType = TranslatedText.ParamType.Int;
        display.keyCountContainer = keys;
    }
}
