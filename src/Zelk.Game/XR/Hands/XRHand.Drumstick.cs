namespace Zelk.XR;

/// <summary>The stick in the hand, and the ray along it with which the hand reaches for the wheel.</summary>
public sealed partial class XRHand
{
    [NotStored] private Transform? _drumstickTransform, _drumstickEndTransform;
    [NotStored] private SkinnedMeshRenderer? _drumstickSkinnedMeshRenderer;
    [NotStored] private LineRenderer? _stickLineRenderer;
    [NotStored] private XRSFXOutput? _sfxOutput;

    /// <summary>None for a hand without a stick, like all of these.</summary>
    public Transform? drumstickTransform => AssignDrumSticks() ? _drumstickTransform.Alive() : null;

    /// <summary>The tip.</summary>
    public Transform? drumstickEndTransform => AssignDrumSticks() ? _drumstickEndTransform.Alive() : null;

    public SkinnedMeshRenderer? drumstickSkinnedMeshRenderer => AssignDrumSticks() ? _drumstickSkinnedMeshRenderer : null;

    /// <summary>From the stick to the wheel.</summary>
    public LineRenderer? stickLineRenderer => AssignDrumSticks() ? _stickLineRenderer.Alive() : null;

    public XRSFXOutput? SfxOutput => AssignDrumSticks() ? _sfxOutput.Alive() : null;

    /// <summary>Looks for the stick below the hand, once, and gives it its line and its sound.</summary>
    public bool AssignDrumSticks()
    {
        if (_drumstickSkinnedMeshRenderer.IsAlive()) return true;
        var stick = SceneObject.FindInDescendants<SkinnedMeshRenderer>(inactiveToo: true);
        if (stick?.Bones.GetElementOrDefault(0).Alive() is not { } root) return false;
        _drumstickSkinnedMeshRenderer = stick;
        _drumstickTransform = root;
        _drumstickEndTransform = root.ChildCount > 0 ? root.GetChild(0) : null;
        if (XRSystem.Settings.Alive() is not { } settings) return true;
        if (settings.stickRayTemplate.IsAlive())
            _stickLineRenderer = SceneObject.Instantiate(settings.stickRayTemplate, root)
                .FindInDescendants<LineRenderer>(inactiveToo: true);
        if (settings.whooshSettings.enabled) _sfxOutput = MakeSound(root, settings.whooshSettings.sourceOffset);
        return true;
    }

    /// <summary>
    /// In the world. The player chooses how far a hand must reach sideways and how far it must turn, so the ray is not quite
    /// that of the stick.
    /// </summary>
    public Ray GetCollisionRay(Transform rigTransform)
    {
        if (drumstickTransform is not { } stick)
            return new Ray(rigTransform.Position, rigTransform.Forward);
        var settings = XRPlayerSettingsData.Instance;
        var along = Rotation.AngleAxis((settings?.DrumstickAngle).GetValue(), -Vector3.UnitX);
        var local = Vector3.Transform(Vector3.UnitZ, along);
        var direction = rigTransform.DirectionToLocal(stick.Parent?.DirectionToWorld(local) ?? local);
        var position = rigTransform.PointToLocal(stick.Position);
        position.X *= (settings?.SensitivityLinear).GetPercentValue();

        var heading = MathF.Atan2(direction.X, direction.Z) * (settings?.SensitivityAngular).GetPercentValue();
        var level = new Vector2(direction.X, direction.Z).Length();
        var (sin, cos) = MathF.SinCos(heading);
        direction = Rotation.Normalize(new Vector3(level * sin, direction.Y, level * cos));
        return new Ray(rigTransform.PointToWorld(position), Rotation.Normalize(rigTransform.DirectionToWorld(direction)));
    }

    private static XRSFXOutput MakeSound(Transform parent, Vector3 place)
    {
        var sound = new SceneObject("Hand SFX");
        sound.Transform.SetParent(parent);
        sound.Transform.LocalPosition = place;
        return sound.GetOrAdd<XRSFXOutput>();
    }
}
