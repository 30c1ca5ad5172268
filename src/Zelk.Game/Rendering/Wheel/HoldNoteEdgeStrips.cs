namespace Zelk.Rendering;

/// <summary>While a hold is held, sparks and a trail follow the part of the rim that it covers.</summary>
public sealed class HoldNoteEdgeStrips : Component
{
    private const float NarrowestArc = 1f;

    private sealed class ColoredStrip
    {
        public TrailRenderer? Trail;
        public List<ParticleSystem> CenterSystems = [];

        public void SetEmission(ActiveParticleCollection particles, bool isOn)
        {
            if (Trail.IsAlive()) Trail.Emitting = isOn;
            foreach (var system in CenterSystems) particles.SetEmissionEnabled(system, isOn);
        }

        public void Clear()
        {
            Trail.Alive()?.Clear();
            foreach (var system in CenterSystems) system.Alive()?.Clear();
        }

        public void Align(float center, float width)
        {
            foreach (var system in CenterSystems)
            {
                if (!system.IsAlive()) continue;
                if (system.Shape.arc > 0f) system.Shape.arc = width;
                system.Shape.rotation = new Vector3(0f, 0f, center - system.Shape.arc / 2f + 90f);
            }
            if (!Trail.IsAlive()) return;
            var (sin, cos) = MathF.SinCos(center * Numbers.DegreesToRadians);
            Trail.Transform.SetLocalPose(new Vector3(-sin, cos, 0f), Rotation.AngleAxis(center + 90f, Vector3.UnitZ));
        }
    }

    /// <summary>By colour index.</summary>
    [NotStored] private readonly ColoredStrip[] _strips = [new(), new()];

    public void SetupForPlayState(PlayState playState)
    {
        var isShown = playState.PreviewState != PreviewState.Preview || playState.KeepConstantSplinePosition;
        foreach (var strip in _strips) strip.Trail.Alive()?.SceneObject.SetActive(isShown);
    }

    public void UpdateColors(WheelVisuals wheelVisuals, int colorProfile)
    {
        for (var color = 0; color < _strips.Length; color++)
        {
            var strip = _strips[color];
            strip.CenterSystems = wheelVisuals.HoldSustainParticles[color];
            if (!strip.Trail.IsAlive() && strip.CenterSystems.Count > 0)
            {
                var group = strip.CenterSystems[0].Transform.Parent?.SceneObject;
                strip.Trail = group?.FindInDescendants<TrailRenderer>(inactiveToo: true);
            }
            if (strip.Trail.IsAlive() && GameplayColorBlend.ColorBlendForColorIndex(color, colorProfile) is { } blend)
            {
                var light = blend.GetColor(GameplayColorType.WheelHoldWedge);
                strip.Trail.Colors = new Gradient(light, light.WithAlpha(0f));
            }
        }
    }

    public void UpdateStrips(PlayState playState)
    {
        if (playState.WheelVisuals is not { } visuals) return;
        var now = playState.CurrentTrackTick;
        var color = 0;
        var isHeld = false;
        if (playState.NoteData.GetSectionContainingTick<FreestyleSection>(now) is { } hold)
        {
            color = hold.color == 1 ? 1 : 0;
            isHeld = playState.ScoreState.GetSustainState(hold.FirstNoteIndex).IsSustained && GetEnd(hold) > now;
            var columns = hold.GetMinMaxColumnForTick(now, true);
            _strips[color].Align(Wheel.GetAngleOfColumn(columns.center),
                MathF.Max(Wheel.GetAngleOfColumn(columns.size), NarrowestArc));
        }
        _strips[color].SetEmission(visuals.Particles, isHeld);
        _strips[1 - color].SetEmission(visuals.Particles, false);
    }

    public void Clear()
    {
        foreach (var strip in _strips) strip.Clear();
    }

    /// <summary>One that isn't released fades a little early.</summary>
    private static TrackTick GetEnd(in FreestyleSection section) =>
        section.endType == FreestyleSection.EndType.FadeOff
            ? section.TickRange.max - TrackTick.FromMilliseconds(100)
            : section.TickRange.max;
}
