namespace Zelk.Rendering;

/// <summary>
/// Takes its place from one of several, by a setting of the player. Where there is none for it, it hides.
/// </summary>
public sealed class DomeHudLayoutElement : Component, IDomeHudLayout
{
    /// <summary>The setting's name, see <see cref="DomeHud.GetValue"/>.</summary>
    public string playerValue = "";

    /// <summary>The setting is a percentage of the way from the first place to the second.</summary>
    public bool interpolateOverPercentage;
    public bool disableInPractice, disableInMultiplayer;
    public Transform?[] placements = [];
    public AlternatePlacements[] alternatePlacements = [];

    /// <summary>Wheels of another size move what stands at the bottom.</summary>
    public bool allowWheelConigOffset;

    private ObjectNameCache _objectNameCache;
    private ParentComponentGetter<PlayStateContainer> _parentContainer;

    /// <summary>Other places, while another setting has one of these values.</summary>
    public sealed class AlternatePlacements
    {
        public string valueName = "";
        public IntRange valueRange;
        public Transform?[] placements = [];
    }

    public void Layout(DomeHud domeHud)
    {
        var places = GetPlacements(domeHud);
        var value = domeHud.GetValue(playerValue);
        if (interpolateOverPercentage)
        {
            Interpolate(places, value);
            return;
        }
        var place = places.GetClampedElementOrDefault(value);
        ApplyRect(Transform, place);
        if (allowWheelConigOffset) MoveWithWheel(domeHud, place);
    }

    /// <summary>Without a place to copy the object goes off.</summary>
    public static void ApplyRect(Transform applyTo, Transform? copyFrom)
    {
        var place = copyFrom.Alive();
        if (applyTo is RectTransform rect && place is RectTransform other)
            TransformUtils.ApplyRectTransform(rect, other);
        else if (place != null)
        {
            applyTo.SetLocalPose(place.LocalPosition, place.LocalRotation);
            applyTo.LocalScale = place.LocalScale;
        }
        applyTo.SceneObject.SetActiveIfNeeded(place != null);
    }

    private Transform?[] GetPlacements(DomeHud domeHud)
    {
        if (disableInPractice && domeHud.PlayState is { IsInPracticeMode: true }) return [];
        if (disableInMultiplayer && domeHud.PlayState is { IsLocalMultiplayer: true }) return [];
        foreach (var other in alternatePlacements)
            if (IntRangeHelpers.IsIndexInRange(domeHud.GetValue(other.valueName), other.valueRange))
                return other.placements;
        return placements;
    }

    private void Interpolate(Transform?[] places, int percentage)
    {
        var share = percentage / 100f * (Math.Min(places.Length, 2) - 1);
        var (a, b) = (places.GetClampedElementOrDefault(0).Alive(), places.GetClampedElementOrDefault(1).Alive());
        if (a == null || b == null)
        {
            ApplyRect(Transform, share < 0.5f ? a : b);
            return;
        }
        share = share.Clamp01();
        if (Transform is RectTransform rect && a is RectTransform from && b is RectTransform to)
            TransformUtils.LerpRectTransform(rect, from, to, share);
        else
        {
            Transform.SetLocalPose(
                Vector3.Lerp(a.LocalPosition, b.LocalPosition, share),
                Rotation.Slerp(a.LocalRotation, b.LocalRotation, share));
            Transform.LocalScale = Vector3.Lerp(a.LocalScale, b.LocalScale, share);
        }
        SceneObject.SetActiveIfNeeded(true);
    }

    private void MoveWithWheel(DomeHud domeHud, Transform? place)
    {
        if (!_objectNameCache.GetNameForObject(place).Contains("Bottom")) return;
        if (!_parentContainer.TryGetValue(this, out _)) return;
        if (Transform is RectTransform rect) rect.AnchoredPosition += new Vector2(0f, domeHud.WheelOffset);
        else Transform.LocalPosition += new Vector3(0f, domeHud.WheelOffset, 0f);
    }
}
