using Zelk.Framework;
using Zelk.States;
using Zelk.Tests.Menus;
using Zelk.UI;
using Zelk.XR;

namespace Zelk.Tests.XR;

/// <summary>Somebody who stands in the room with a headset on, and uses menus with nothing but their hands.</summary>
internal sealed class HeadsetPlayer(WholeGame game, ScriptedXrRuntime headset)
{
    private XrMoment _now = ScriptedXrRuntime.Standing;

    /// <summary>A game for which a headset is set up. Its pictures are small while nobody looks.</summary>
    public static (WholeGame Game, ScriptedXrRuntime Headset) Start(Int2? window = null)
    {
        var headset = new ScriptedXrRuntime { PictureSize = new Int2(32, 32) };
        return (new WholeGame(window, prepare: () => Xr.Runtime = headset), headset);
    }

    public void PutOn()
    {
        game.Settle();
        GlobalUIMethods.ToggleVRConnection();
        game.StepUntil(static () => XRSystem.Connected);
        game.Host.Step(60);
    }

    /// <summary>Points at a button and pulls the trigger.</summary>
    public void Use(ZelkMenu menu, string button, bool staysInMenus = true)
    {
        Click(MenuPlayer.Find(menu, button).RectTransform!);
        if (staysInMenus) game.Settle();
    }

    public void Click(RectTransform at)
    {
        Point(at);
        Push(headset.RightHand.Trigger);
    }

    public void Push(ButtonControl button, int frames = 3)
    {
        button.Press();
        game.Host.Step(frames);
        button.Release();
        game.Host.Step(3);
    }

    /// <summary>Swings the right hand until it points at the middle of something.</summary>
    /// <param name="aside">From there, as it sees places.</param>
    public void Point(RectTransform at, Vector3 aside = default)
    {
        var room = XRSystem.ActiveXROrigin!.floorOffset!;
        var from = _now.RightHand.position;
        var way = room.PointToLocal(at.PointToWorld(new Vector3(at.Rect.Center, 0f) + aside)) - from;
        MoveTo(_now with { RightHand = new Pose(from, Rotation.Look(way + new Vector3(0.5f, 0.2f, 0f))) }, 0.2);
        MoveTo(_now with { RightHand = new Pose(from, Rotation.Look(way)) }, 0.4);
        // The ray comes to rest a little after the hand.
        game.Host.Step(20);
    }

    /// <summary>Pulls the trigger as people do: the hand trembles all the while, and dips.</summary>
    public void ClickTrembling(RectTransform at)
    {
        Point(at);
        for (var frame = 0; frame < 24; frame++)
        {
            if (frame == 6) headset.RightHand.Trigger.Press();
            if (frame == 18) headset.RightHand.Trigger.Release();
            var dip = frame is >= 6 and < 18 ? 1f : 0f;
            var turn = Rotation.Euler(dip + 0.4f * MathF.Sin(frame * 2f), 0.4f * MathF.Cos(frame * 2.6f), 0f);
            headset.Now = _now with { RightHand = new Pose(_now.RightHand.position, _now.RightHand.rotation * turn) };
            game.Host.Step();
        }
        headset.Now = _now;
    }

    /// <summary>How far the right hand's ray strays, in degrees, while the hand itself shakes by one up and down.</summary>
    public float Shake()
    {
        var hand = Array.Find(XRPlayerRig.Instance!.hands, static hand => hand.xrController!.side == HandSide.Right)!;
        var (strays, ray) = (0f, hand.rayInteractor!.Transform);
        var still = ray.Forward;
        for (var frame = 0; frame < 60; frame++)
        {
            var turn = Rotation.Euler(frame % 2 == 0 ? 1f : -1f, 0f, 0f);
            headset.Now = _now with { RightHand = new Pose(_now.RightHand.position, _now.RightHand.rotation * turn) };
            game.Host.Step();
            strays = MathF.Max(strays, MathF.Acos(MathF.Min(Vector3.Dot(still, ray.Forward), 1f)) * MathUtils.RadiansToDegrees);
        }
        return strays;
    }

    public void MoveTo(XrMoment moment, double seconds)
    {
        var time = headset.Time;
        headset.Moments.Clear();
        headset.Moments.Add(_now with { Time = time });
        headset.Moments.Add(_now = moment with { Time = time + seconds });
        game.Host.Step((int)Math.Ceiling(seconds * 60.0) + 2);
    }
}
