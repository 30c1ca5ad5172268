/*
 * Draws the stick, line, touch points and grab point of one hand from the values in Seen, and
 * flashes when a note has used its tap. DrawTouch leads: it takes the point on the rim from
 * _collisionCurve, lets AimStick turn the stick and perhaps pull the target nearer, and hands the
 * resulting end of the line to the drawing methods. Nothing is drawn until GenerateCollisionMesh
 * has made that curve. The line's property block is a field used again for each hand, so it is
 * filled anew before it is set.
 */
namespace Zelk.XR;

/// <summary>The stick that aims at the wheel, and the place where it touches.</summary>
public sealed partial class XRPlayerRig
{
    /// <summary>
    /// The grab ray starts 20 below the hand and is 50 long, so it finds a grid from there up to 30
    /// above the hand.
    /// </summary>
    private const float FarAway = 20f, FarthestGrab = 50f;
    private static readonly TrackTick SoonForBeats = TrackTick.FromMilliseconds(300);
    private static readonly int _BlendToColor = ShaderIds.Of("_BlendToColor"), _GrabPointValues = ShaderIds.Of("_GrabPointValues");

    private readonly PropertyBlock _stickLinePropertyBlock = new();

    /// <summary>Answers whether the hand is in the wheel.</summary>
    private bool DrawTouch(in Seen seen)
    {
        // False here means that nothing could be drawn, which the caller cannot tell from a hand
        // outside the wheel.
        if (grabbableWheelConfig.touchPadMeshCollider.Alive()?.Transform is not { } pad || _collisionCurve is null ||
            seen.settings.wheelTouchPointConfig is not { } config) return false;
        var (rimPoint, rimNormal) = _collisionCurve.GetPointOnRim(seen.hand.lerpedPointOnWheelAngle * MathUtils.DegreesToRadians);
        // The distance is positive below the rim, so a hand at 0.2 aims 0.2 under it in the pad's
        // own units, and one at -0.1 aims above it.
        var target = pad.PointToWorld(rimPoint - new Vector3(0f, seen.hit.distanceToWheel, 0f));
        // Has to come before the end of the line is worked out, as it may move the target onto the
        // face of the wheel.
        var direction = AimStick(in seen, ref target);
        var lineEnd = target - direction * config.pointInset;
        DrawLine(in seen, config, lineEnd);
        if (seen.mode == XRHandMode.WheelMove) DrawGrabPoint(seen.hand, pad.Up);

        var touch = MoveToward(pad.PointToWorld(rimPoint), seen.hit.ray.origin, config.pointInset);
        var facing = Rotation.Look(pad.DirectionToWorld(rimNormal), pad.Up);
        if (seen.hand.externalVisuals.Alive() is { } visuals)
        {
            // Connect reads the local position that the rim point gets here, so this must run
            // first.
            PlaceTouch(in seen, visuals, touch, lineEnd, facing);
            DrawCursor(in seen, visuals);
            if (seen.hit.isInWheel) Connect(visuals, lineEnd, config.connectionQuadMinSize);
        }
        if (seen.hit.isInWheel && seen.hand.drumstickEndTransform is { } tip) tip.LocalScale = new Vector3(config.pointActiveScale);
        FlashOnHit(in seen, touch, pad.Up);
        return seen.hit.isInWheel;
    }

    /// <summary>Turns the stick to the rim, or to the face of the wheel where that is in between. Answers where it points.</summary>
    private Vector3 AimStick(in Seen seen, ref Vector3 target)
    {
        // Without a stick the target stays at the rim, and the direction is that from the origin
        // of the ray.
        if (seen.hand.drumstickTransform is not { } stick) return Rotation.Normalize(target - seen.hit.ray.origin);
        var direction = Rotation.Normalize(target - stick.Position);
        // A positive Z lies behind the face, so the stick would pass through the wheel's plane on
        // its way.
        if (seen.playState?.Container.Alive()?.WheelCenter.Alive() is { } wheel && wheel.PointToLocal(target).Z > 0f)
        {
            var ray = new Ray(stick.Position, direction);
            if (ray.HitsPlane(wheel.Position, wheel.Forward, out var distance))
            {
                var local = wheel.PointToLocal(ray.PointAt(distance));
                // The face is a circle of radius 1 in the wheel's own space. Crossing at (0.6,
                // 0.6) gives 0.72 and stops the stick there; (0.8, 0.8) gives 1.28, so it goes on
                // to the rim. The direction stays right, as both points lie on one line.
                if (local.X * local.X + local.Y * local.Y < 1f) target = ray.PointAt(distance);
            }
        }
        // The up comes from the parent, which this turn does not change; only a stick without one
        // uses its own.
        stick.Rotation = Rotation.Look(direction, (stick.Parent ?? stick).Up);
        if (seen.hand.drumstickEndTransform is { } tip)
        {
            var length = MathF.Min(tip.LocalPosition.Length(), ExpectedStickLengthShowPlayingStick(seen.index));
            // The length is in the stick's own units, hence the scale. The tip follows the ray of
            // the hit, not the direction of the stick.
            tip.Position = seen.hit.ray.PointAt(length * stick.WorldScale.Z);
        }
        return direction;
    }

    private void DrawLine(in Seen seen, XRSystemSettings.WheelTouchPointConfig config, Vector3 lineEnd)
    {
        if (seen.hand.stickLineRenderer is not { } line) return;
        var look = seen.hit.isInWheel ? config.rayOn : config.rayOff;
        line.PositionCount = 2;
        // Measured back from the end, and no farther than the origin of the ray, so a near hand
        // gets a shorter line.
        line.SetPosition(0, MoveToward(lineEnd, seen.hit.ray.origin, look.length));
        line.SetPosition(1, lineEnd);
        line.Colors = look.colorOverRay;
        // Time runs from the last entering or leaving, so the curve starts over at each change;
        // without a curve the alpha is 1.
        _stickLinePropertyBlock.SetFloat(_Alpha, look.alphaOverTime?.Evaluate(seen.now - seen.state.isInWheelChangedAtTime) ?? 1f);
        _stickLinePropertyBlock.SetFloat(_NoteColorIndex, seen.lineColor);
        _stickLinePropertyBlock.SetFloat(_BlendToColor, seen.hit.isInWheel ? 1f : 0f);
        line.SetBlock(_stickLinePropertyBlock);
    }

    private void DrawGrabPoint(XRHand hand, Vector3 up)
    {
        // Stays zero when there is no grid or the ray misses it.
        var place = Vector2.Zero;
        if (grabbableWheelConfig.wheelTouchGridCollision.Alive() is { } grid &&
            grid.Raycast(new Ray(hand.Transform.Position - up * FarAway, up), FarthestGrab, out var hit)) place = hit.Uv;
        // X is the negated angle in radians. Z and W hold the grid's UV, which Rim fills with the
        // angle in radians and 0 at the rim to 1 at the other edge.
        var values = new Vector4(-hand.lerpedPointOnWheelAngle * MathUtils.DegreesToRadians, 0f, place.X, place.Y);
        foreach (var renderer in grabbableWheelConfig.wheelTouchGridRenderer ?? []) renderer.SetMaterialValue(_GrabPointValues, values);
    }

    private static void PlaceTouch(in Seen seen, XRHandExternalVisuals visuals, Vector3 touch, Vector3 lineEnd, Quaternion facing)
    {
        // Outside the wheel this point rides on the end of the line; inside it stays at the rim
        // while the end point goes down to the hand.
        visuals.touchPointVisual.Alive()?.SetPose(seen.hit.isInWheel ? touch : lineEnd, facing);
        visuals.wheelTouchPointVisual.Alive()?.SetPose(touch, facing);
        if (visuals.touchPointEndVisual.Alive() is not { } end) return;
        if (seen.hit.isInWheel) end.Position = lineEnd;
        else end.LocalPosition = Vector3.Zero;
    }

    /// <summary>Always reaches a little way down, so that a touch right at the rim is seen, too.</summary>
    private static void Connect(XRHandExternalVisuals visuals, Vector3 lineEnd, float smallestSize)
    {
        if (visuals is not { touchPointConnectionQuad: { } quad, wheelTouchPointVisual: { } rim }) return;
        // The end is brought into the space of the visuals, so the rim point must be their direct
        // child for both to agree.
        var (end, start) = (visuals.Transform.PointToLocal(lineEnd), rim.LocalPosition);
        // With a start at 0 and a smallest size of 0.05, an end at -0.01 is drawn to -0.05, while
        // one at -0.3 is kept.
        var way = new Vector3(end.X, MathF.Min(end.Y, start.Y - smallestSize), end.Z) - start;
        // The way leads mostly down, so world up would be nearly parallel to it and could not fix
        // the roll.
        quad.SetLocalPose(start, Rotation.Look(way, -Vector3.UnitZ));
        quad.LocalScale = new Vector3(1f, 1f, way.Length());
    }

    private static void DrawCursor(in Seen seen, XRHandExternalVisuals visuals)
    {
        // A mode without a config keeps this zero, which hides both points.
        var scale = Vector3.Zero;
        if (seen.settings.endPointVisuals?.GetConfig(seen.mode) is { } config)
        {
            visuals.bottomCursorMeshFilter.SetSharedMesh(config.bottomCursor);
            visuals.topCursorMeshFilter.SetSharedMesh(config.topCursor);
            UseMaterials(visuals.bottomCursorMeshRenderer, config.materials);
            UseMaterials(visuals.topCursorMeshRenderer, config.materials);
            scale = config.pointsScale * GetPointScale(in seen, config);
        }
        if (visuals.touchPointVisual.IsAlive()) visuals.touchPointVisual.LocalScale = scale;
        if (visuals.wheelTouchPointVisual.IsAlive()) visuals.wheelTouchPointVisual.LocalScale = scale;
    }

    private static void UseMaterials(MeshRenderer? renderer, Material[] materials)
    {
        // Only the first material is compared, so two configs must differ there for the change to
        // be seen.
        if (renderer.IsAlive() && renderer.SharedMaterial != materials.GetElementOrDefault(0)) renderer.SharedMaterials = materials;
    }

    /// <summary>Larger the deeper a hand presses, and small while there is nothing to drum.</summary>
    private static float GetPointScale(in Seen seen, XRSystemSettings.EndPointVisualConfig config)
    {
        var scale = 1f;
        if (seen.hit.isInWheel)
        {
            var (near, far) = (config.scaleWhenTouchingDistanceRange.min, config.scaleWhenTouchingDistanceRange.max);
            // With a range from 0 to 0.2, a distance of 0.05 gives a depth of 0.25, and scales
            // from 1 to 2 then give 1.25.
            var depth = MathUtils.SafeRatio0(seen.hit.distanceToWheel - near, far - near).Clamp01();
            scale = MathUtils.LerpClamped(config.scaleWhenTouchingRange.min, config.scaleWhenTouchingRange.max, depth);
        }
        if (!seen.IsBeat || seen.input?.TicksUntilBeatsValid(seen.playState) is not { } wait || wait == TrackTick.Zero) return scale;
        // Falls to 0 at a wait of 300 ms or more. At 150 ms it is 0.5, so a scale of 1 becomes
        // 0.75; the result moves between 0.5 and the full scale.
        var nearness = (1f - (float)((long)wait / (double)(long)SoonForBeats)).Clamp01();
        return nearness * (scale - 0.5f) + 0.5f;
    }

    /// <summary>Only for a tap that a note has used.</summary>
    private void FlashOnHit(in Seen seen, Vector3 touch, Vector3 up)
    {
        // Passes only on the frame in which the hand came in, so the note must have used the tap
        // before this runs in that same frame.
        if (seen.playState is null || seen.state.isInWheelChangedOnFrame != Clock.Frame || seen.mode == XRHandMode.None ||
            !seen.hit.isInWheel) return;
        ref var taps = ref seen.playState.wheelState.GetTapStateForNoteType(seen.IsBeat ? NoteType.DrumStart : NoteType.Tap);
        if (taps.HasUnusedTap || taps.usedTapForNoteIndex < 0) return;
        SpawnRayEffect(seen.hit.ray.origin, touch, up, seen.playState.UseUnscaledDeltaTime);
        // The limit holds back only the flash of the grid; the ray effect above is spawned
        // regardless.
        if (seen.mode == XRHandMode.WheelMove && FlashLimit.Allows(seen.playState)) wheelTouchGridAnimator.SetTriggerIfPossible(Wheel.Hashes.Tapped);
    }

    private static Vector3 MoveToward(Vector3 from, Vector3 to, float distance)
    {
        // Moving 1 from 0 toward 4 gives 1, and moving 5 gives 4. The test for zero keeps a
        // negative distance from dividing by zero.
        var way = to - from;
        var length = way.Length();
        return length <= distance || length == 0f ? to : from + way * (distance / length);
    }
}
