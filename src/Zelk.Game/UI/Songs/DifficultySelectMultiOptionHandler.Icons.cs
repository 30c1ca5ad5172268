/*
 * Keeps one polygon for each difficulty in step with the choice. CreateDifficultyIconsIfNeeded
 * makes them once, and UpdateDifficultyIcons moves size, alpha, colour, corners and filling a
 * little nearer to their targets in each update. The targets come from the offered difficulties,
 * DisplayedDifficulty and the song's stats, so the icons hold no choice of their own.
 */
namespace Zelk.UI;

/// <summary>A polygon for each difficulty: the chosen one large, those that were completed filled.</summary>
public sealed partial class DifficultySelectMultiOptionHandler
{
    private const float IconFriction = 0.7f;

    public RectTransform? iconsContainer;

    private readonly List<Icon> _difficultyIcons = [];
    /// <summary>
    /// Cleared in OnEnable, so that the first setup afterwards puts the icons in place at once and
    /// later ones let them glide.
    /// </summary>
    [NotStored] private bool _hasSetSinceEnable;

    private readonly record struct Icon(TrackData.DifficultyType Type, RoundedPolygon Polygon, RectTransform Rect);

    private void CreateDifficultyIconsIfNeeded()
    {
        // Both OnEnable and SetupListItem call this, and the count keeps a second call from adding
        // another row.
        if (!iconsContainer.IsAlive() || _difficultyIcons.Count > 0) return;
        for (var i = 0; i < TrackData.DifficultyCount; i++)
        {
            var type = TrackData.GetDifficultyTypeForIndex(i);
            var icon = new SceneObject(type.ToString(), iconsContainer, typeof(RectTransform), typeof(AspectRatioLayoutElement));
            icon.Layer = iconsContainer.SceneObject.Layer;
            // It starts with alpha 0, as a difficulty that is not offered would end, and fades in
            // from there.
            var polygon = icon.Add<RoundedPolygon>();
            (polygon.OuterOffset, polygon.InnerRadius, polygon.CornerRadius) = (-1f, 3f, 3f);
            (polygon.Color, polygon.RaycastTarget) = (Color.White.WithAlpha(0f), false);
            polygon.Sides = MedalDisplay.GetPolygonSidesForDifficulty(type);
            _difficultyIcons.Add(new Icon(type, polygon, icon.RectTransform!));
        }
    }

    /// <param name="changeAmount">What remains of the way: 0 to be there at once.</param>
    private void UpdateDifficultyIcons(float changeAmount)
    {
        if (_difficultyIcons.Count == 0) return;
        _navigable ??= multiChoice.Alive()?.SceneObject.Get<ZuNavigable>();
        var (shown, song) = (DisplayedDifficulty, View?.Item.GetMetadata());
        // Without a living navigable the colour is that of the collapsed state, 1.
        var colorIndex = _navigable.Alive() is { DisplayAsExpanded: true } ? 0f : 1f;
        var hasMoved = false;
        foreach (var (type, polygon, rect) in _difficultyIcons)
        {
            var isOffered = _availableDifficultyTypes.Contains(type);
            var isShown = isOffered && type == shown;
            // Three sizes: 0 when not offered, 1 for the chosen one, 0.5 for the rest.
            var scale = Glide(rect.LocalScale.X, !isOffered ? 0f : isShown ? 1f : 0.5f);
            if (scale != rect.LocalScale.X)
            {
                rect.LocalScale = new Vector3(scale);
                hasMoved = true;
            }
            var alpha = Glide(polygon.Color.a, isOffered ? 1f : 0f);
            if (alpha != polygon.Color.a) polygon.Color = polygon.Color.WithAlpha(alpha);
            // An icon that is no longer offered stays until its alpha has come down to 0, so that
            // it can be seen fading.
            polygon.Enabled = alpha > 0f;
            // The others close up.
            rect.SceneObject.SetActiveIfNeeded(polygon.Enabled);
            polygon.ColorIndex = Glide(polygon.ColorIndex, colorIndex);
            polygon.CornerRadius = Glide(polygon.CornerRadius, isShown ? 3f : rect.Rect.height * 0.5f);
            polygon.InnerRadius = Glide(polygon.InnerRadius, isShown ? 2.75f : 4.25f);
            // Without stats the comparison with null is false, and the icon stays a ring.
            var isCompleted = song.GetTrackStats()?.GetTimesCompletedDifficulty(type) > 0;
            polygon.InnerRadiusFillAmount = Glide(polygon.InnerRadiusFillAmount, isCompleted ? 1f : 0f);
        }
        // Once after the loop for the whole row, and only if a size changed, so icons at rest cost
        // no layout.
        if (hasMoved) LayoutRebuilder.ForceRebuildNow(iconsContainer!);

        float Glide(float value, float target) => MathUtils.LerpUntilClose(value, target, changeAmount);
    }
}
