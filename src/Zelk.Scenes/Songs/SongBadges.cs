/*
 * Builds small badges as children of a given box. The rating and the medal each get a display
 * component, and the shapes and texts made here are assigned to it, so the values they show come
 * through that component later. The star has no such component: its image goes back to the caller,
 * who hands it on.
 */
namespace Zelk.Scenes;

/// <summary>The small shapes that tell of a song how hard it is and how well it was played.</summary>
internal static class SongBadges
{
    /// <summary>The rating at the chosen difficulty, in a polygon with more sides the harder that is.</summary>
    public static void AddRating(RectTransform parent, float x, float size)
    {
        var badge = parent.Box("Rating", size, size, x, 0f, At.Right);
        var display = badge.SceneObject.Add<ZuDifficultyDisplay>();
        var ring = badge.Fill("Ring").SceneObject.Add<RoundedPolygon>();
        (ring.InnerRadius, ring.CornerRadius) = (1.8f, 3f);
        ring.ColorIndex = MenuColor.Warm;
        ring.RaycastTarget = false;
        // Each channel is above 1, which is brighter than plain white where colours aren't
        // clamped.
        ring.Color = new Color(1.3f, 1.3f, 1.3f);
        (display.polygon, display.pieChartUVs) = (ring, ring.SceneObject.Add<UIAssignCustomUVs>());
        display.pieChartUVs.Channel = UIAssignCustomUVs.UVChannel.UV1;
        // The digits grow with the badge: a size of 40 gives 16.8.
        display.numberText = badge.Fill("Number", bottom: 1f).Label("SongText", size * 0.42f, TextAlignment.Center);
        display.numberText.ParameterType = TranslatedText.ParamType.Int;
    }

    /// <summary>Filled for favourites.</summary>
    public static Image AddStar(RectTransform parent, float size)
    {
        var star = parent.Box("Star", size, size);
        var image = star.SceneObject.Add<Image>();
        image.RaycastTarget = false;
        star.SceneObject.Add<HdrMeshEffect>().ColorIndex = MenuColor.Warm;
        var signs = ContentStore.Load<SpriteAsset>("glyphs", "StarSigns")!;
        // Takes the first sign of the table, so the order within StarSigns decides what is seen.
        image.Sprite = new Sprite(signs.spriteSheet!, signs.spriteCharacterTable[0].glyphRect, At.Middle);
        return image;
    }

    /// <summary>
    /// A disc with the rank on it. The disc keeps 2 from each side, so a size of 30 leaves 26.
    /// </summary>
    public static void AddMedal(RectTransform parent, float x, float size)
    {
        var medal = parent.Box("Medal", size, size, x, 0f, At.Right);
        var display = medal.SceneObject.Add<SongMedal>();
        var disc = medal.Fill("Disc", 2f, 2f, 2f, 2f).SceneObject.Add<RoundedPolygon>();
        (disc.CornerRadius, disc.InnerRadiusFillAmount) = (4f, 1f);
        disc.RaycastTarget = false;
        display.shape = disc;
        display.rank = medal.Fill("Rank", bottom: 1f).Words(size * 0.46f, MenuColor.Deep, TextAlignment.Center);
    }
}
