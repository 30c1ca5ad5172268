/*
 * Turns the sticks of a headset into the state of two HandControllers, through OpenXR actions. The
 * constructor makes one set of named actions, suggests for each kind of stick which parts drive
 * them, attaches the set to the session and creates a space per hand. After that, Read refreshes
 * the set once and reports poses and buttons to both devices, while Pulse sends vibration the
 * other way. Both hands share the same actions, and the path of a hand tells them apart.
 */
using System.Runtime.InteropServices;
using static Brenko.Engine.OpenXr;

namespace Brenko.Engine;

/// <summary>Reads both hands, whatever is in them, and lets them feel.</summary>
internal sealed unsafe class OpenXrHands
{
    private const string Left = "/user/hand/left", Right = "/user/hand/right";

    /// <summary>How far from the middle of a pad a press means a direction.</summary>
    private const float PadMiddle = 0.5f;

    /// <summary>
    /// What each kind of stick has, by its place on the standard's map: the action, then its source, with "left" or "right"
    /// before one that only that hand has.
    /// </summary>
    private static readonly (string Profile, string[] Sources)[] Profiles =
    [
        ("khr/simple_controller", ["trigger select/click", "menu menu/click"]),
        ("oculus/touch_controller", ["trigger trigger/value", "grip squeeze/value", "stick thumbstick", "stick_press thumbstick/click",
            "primary left x/click", "secondary left y/click", "menu left menu/click", "primary right a/click", "secondary right b/click"]),
        // A hand that only holds this one closes it already, so what counts is how firmly.
        ("valve/index_controller", ["trigger trigger/value", "grip squeeze/force", "stick thumbstick", "stick_press thumbstick/click",
            "primary a/click", "secondary b/click"]),
        ("htc/vive_controller", ["trigger trigger/value", "grip squeeze/click", "pad trackpad", "pad_press trackpad/click", "menu menu/click"]),
        ("microsoft/motion_controller", ["trigger trigger/value", "grip squeeze/click", "stick thumbstick", "stick_press thumbstick/click",
            "primary trackpad/click", "menu menu/click"]),
    ];

    private readonly OpenXrInstance _instance;
    private readonly ulong _session, _set;
    /// <summary>
    /// Filled by Add in the constructor. Asking for a name that was not added there throws, so a
    /// new action needs its line there before Profiles or Read may use it.
    /// </summary>
    private readonly Dictionary<string, ulong> _actions = [];
    /// <summary>
    /// Left comes first and right second. Pulse uses a HandSide as the index, so the order must
    /// agree with that enum.
    /// </summary>
    private readonly (HandController Device, ulong Path, ulong Space)[] _hands;

    /// <summary>
    /// The order matters: Add needs the paths of the hands and the set, Suggest needs the actions,
    /// and the spaces need the aim action.
    /// </summary>
    public OpenXrHands(OpenXrInstance instance, ulong session, HandController left, HandController right)
    {
        (_instance, _session) = (instance, session);
        _hands = [(left, instance.GetPath(Left), 0), (right, instance.GetPath(Right), 0)];
        var info = new ActionSetCreateInfo { head = new Head(28) };
        // 64 and 128 are the whole lengths of the fields. Write fills at most one byte less, so
        // the zero left by the initializer still ends the text.
        OpenXrInstance.Write("play", info.actionSetName, 64);
        OpenXrInstance.Write("Play", info.localizedActionSetName, 128);
        _set = instance.CreateActionSet(info);
        Add("aim", ActionType.Pose);
        Add("pulse", ActionType.Vibration);
        // A pad has actions of its own, apart from the stick, because Read gives a press on it
        // another meaning depending on where the thumb is.
        foreach (var place in (string[])["stick", "pad"]) Add(place, ActionType.Vector2);
        // Some profiles feed these from a mere click. OpenXR turns that into 0 or 1, so Read needs
        // no special case.
        foreach (var analogue in (string[])["trigger", "grip"]) Add(analogue, ActionType.Float);
        foreach (var button in (string[])["primary", "secondary", "menu", "stick_press", "pad_press"]) Add(button, ActionType.Boolean);
        foreach (var (profile, sources) in Profiles) Suggest(profile, sources);

        var set = _set;
        var attached = new ActionSetsAttachInfo { head = new Head(60), countActionSets = 1, actionSets = &set };
        // Attaching seals the set: the standard accepts no further actions or suggested bindings
        // afterwards, so this must follow the loop over Profiles.
        OpenXrInstance.Check(Xr.AttachSessionActionSets(session, &attached), "listen to hands");
        for (var i = 0; i < _hands.Length; i++) _hands[i].Space = CreateSpace(_hands[i].Path);
    }

    private OpenXrFunctions Xr => _instance.Functions;

    /// <param name="room">In whose space hands are told.</param>
    public void Read(ulong room, long time)
    {
        var active = new ActiveActionSet { actionSet = _set };
        var sync = new ActionsSyncInfo { head = new Head(61), countActiveActionSets = 1, activeActionSets = &active };
        // Action states change only here. Everything read below for either hand therefore belongs
        // to the same moment.
        OpenXrInstance.Check(Xr.SyncActions(_session, &sync), "read hands");
        foreach (var (device, path, space) in _hands)
        {
            var place = new SpaceLocation { head = new Head(42) };
            OpenXrInstance.Check(Xr.LocateSpace(space, room, time, &place), "find a hand");
            // The pose goes along even when it could not be told; the second argument says whether
            // it counts.
            device.Report(place.pose.ToPose(), place.IsValid);
            device.Trigger.Report(ReadFloat("trigger", path));
            device.Grip.Report(ReadFloat("grip", path));
            device.Secondary.Report(ReadButton("secondary", path));
            device.Menu.Report(ReadButton("menu", path));
            device.ThumbstickPress.Report(ReadButton("stick_press", path));
            // A thumb may rest on a pad. Pressed at its edge it is a stick, in its middle a button.
            var pad = ReadButton("pad_press", path) > 0f ? ReadPlace("pad", path) : (Vector2?)null;
            // Without a press pad is null, and the comparison is then false. Pressed at (0.6, 0)
            // the length is 0.6, so the stick reports (1, 0). Pressed at (0.1, 0.2) it is about
            // 0.22, so the primary button reports 1. Exactly 0.5 still counts as the middle.
            var isAside = pad?.Length() > PadMiddle;
            // Normalize cannot meet a zero vector, as only lengths above PadMiddle get here. A
            // press aside gives full deflection, however near the edge it is.
            device.Thumbstick.Report(isAside ? Vector2.Normalize(pad!.Value) : ReadPlace("stick", path));
            device.Primary.Report(pad is not null && !isAside ? 1f : ReadButton("primary", path));
        }
    }

    public void Pulse(HandSide side, float strength, float seconds)
    {
        var motor = new ActionInfo { head = new Head(59), action = _actions["pulse"], subactionPath = _hands[(int)side].Path };
        // OpenXR counts durations in nanoseconds: 0.25 seconds become 250,000,000. The result of
        // the call below is not looked at, so a pulse that fails does not disturb the game.
        var pulse = new HapticVibration { head = new Head(13), duration = (long)(seconds * 1e9), amplitude = strength };
        Xr.ApplyHapticFeedback(_session, &motor, &pulse);
    }

    private ActionInfo Ask(string action, ulong hand) => new() { head = new Head(58), action = _actions[action], subactionPath = hand };

    /// <summary>
    /// The action must have been added as a Float, since the runtime refuses a question of the
    /// wrong type. An inactive action reads as 0, so a stick that is gone lets go of its trigger.
    /// The other two readers keep the same rules for their own types.
    /// </summary>
    private float ReadFloat(string action, ulong hand)
    {
        var info = Ask(action, hand);
        var state = new ActionStateFloat { head = new Head(24) };
        OpenXrInstance.Check(Xr.GetActionStateFloat(_session, &info, &state), "read a trigger");
        return state.isActive != 0 ? state.currentState : 0f;
    }

    /// <summary>
    /// Gives 1 or 0 rather than a bool, so that buttons are reported in the same way as triggers.
    /// </summary>
    private float ReadButton(string action, ulong hand)
    {
        var info = Ask(action, hand);
        var state = new ActionStateBoolean { head = new Head(23) };
        OpenXrInstance.Check(Xr.GetActionStateBoolean(_session, &info, &state), "read a button");
        return state is { isActive: not 0, currentState: not 0 } ? 1f : 0f;
    }

    private Vector2 ReadPlace(string action, ulong hand)
    {
        var info = Ask(action, hand);
        var state = new ActionStateVector2f { head = new Head(25) };
        OpenXrInstance.Check(Xr.GetActionStateVector2f(_session, &info, &state), "read a stick");
        return state.isActive != 0 ? state.currentState : Vector2.Zero;
    }

    private void Add(string name, ActionType type)
    {
        // Naming both hands here is what allows one action to be read, felt or located for each of
        // them separately.
        var paths = stackalloc ulong[] { _hands[0].Path, _hands[1].Path };
        var info = new ActionCreateInfo { head = new Head(29), actionType = type, countSubactionPaths = 2, subactionPaths = paths };
        // The same word serves as identifier and as shown name. The standard allows only lower
        // case letters, digits and a few signs such as the underscore in an identifier.
        OpenXrInstance.Write(name, info.actionName, 64);
        OpenXrInstance.Write(name, info.localizedActionName, 128);
        ulong action;
        OpenXrInstance.Check(Xr.CreateAction(_set, &info, &action), $"take the action {name}");
        _actions[name] = action;
    }

    /// <summary>A headset may not know every kind of stick, and says so; the others are enough.</summary>
    private void Suggest(string profile, string[] sources)
    {
        // Bindings for both hands are gathered into one call, because a later suggestion for the
        // same profile replaces the earlier one.
        var bindings = new List<ActionSuggestedBinding>();
        foreach (var (hand, name) in ((string, string)[])[(Left, "left"), (Right, "right")])
        {
            Bind("aim", "/input/aim/pose");
            Bind("pulse", "/output/haptic");
            foreach (var source in sources)
            {
                var words = source.Split(' ');
                // Two words hold for both hands. "primary left x/click" has three, so it binds
                // only where name is "left", as /user/hand/left/input/x/click, and is passed over
                // for the right hand.
                if (words.Length == 2 || words[1] == name) Bind(words[0], "/input/" + words[^1]);
            }

            void Bind(string action, string path) =>
                bindings.Add(new ActionSuggestedBinding { action = _actions[action], binding = _instance.GetPath(hand + path) });
        }
        // The runtime gets a pointer into the list's own array, so nothing may be added once this
        // is taken.
        fixed (ActionSuggestedBinding* first = CollectionsMarshal.AsSpan(bindings))
            _instance.Suggest(new InteractionProfileSuggestedBinding
            {
                head = new Head(51), interactionProfile = _instance.GetPath("/interaction_profiles/" + profile),
                countSuggestedBindings = (uint)bindings.Count, suggestedBindings = first,
            });
    }

    /// <summary>
    /// Makes a space that moves with the aim pose of one hand. Read locates it anew each time, so
    /// it is created just once.
    /// </summary>
    private ulong CreateSpace(ulong hand)
    {
        var info = new ActionSpaceCreateInfo { head = new Head(38), action = _actions["aim"], subactionPath = hand, poseInActionSpace = Posef.Identity };
        ulong space;
        OpenXrInstance.Check(Xr.CreateActionSpace(_session, &info, &space), "follow a hand");
        return space;
    }
}
