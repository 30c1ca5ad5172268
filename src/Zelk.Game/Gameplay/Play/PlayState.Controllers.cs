using System.Runtime.InteropServices;

namespace Zelk.Gameplay;

/// <summary>Which controller was used last for what: that one trembles.</summary>
public sealed partial class PlayState
{
    private const int NoteTypeCount = 12;
    private readonly List<ControllerState> controllerStates = [];

    /// <summary>Who tries settings in a menu may turn the wheel of its preview, or watch.</summary>
    public void AllowControl(bool isAllowed) => AllowUserControl = isAllowed;

    /// <summary>The entry of a controller, made when it is missing. It holds until the next call.</summary>
    public ref ControllerState GetControllerState(int uniqueId)
    {
        var index = controllerStates.Count - 1;
        while (index >= 0 && controllerStates[index].uniqueId != uniqueId) index--;
        if (index < 0)
        {
            index = controllerStates.Count;
            controllerStates.Add(new ControllerState { uniqueId = uniqueId });
        }
        ref var found = ref CollectionsMarshal.AsSpan(controllerStates)[index];
        found.lastTimeAccessed = wheelState.time;
        return ref found;
    }

    public ControllerState TryGetControllerState(IGameController? controller)
    {
        foreach (ref readonly var state in CollectionsMarshal.AsSpan(controllerStates))
            if (state.uniqueId == controller?.UniqueId) return state;
        return default;
    }

    public void RegisterControllerUse(IGameController? controller, NoteType noteType)
    {
        if (controller == null) return;
        ref var state = ref GetControllerState(controller.UniqueId);
        for (var i = 0; i < NoteTypeCount; i++)
            if (((int)noteType >> i & 1) != 0) state.lastInteractionForNoteType[i] = state.lastTimeAccessed;
    }

    public void RegisterControllerWheelMove(IGameController? controller) =>
        RegisterControllerUse(controller, NoteType.Match);

    /// <summary>Times are the wheel's.</summary>
    public struct ControllerState
    {
        public int uniqueId;
        public float lastTimeAccessed;
        internal TimeByNoteType lastInteractionForNoteType;

        /// <summary>The latest use for any of these kinds; 0 for none.</summary>
        public readonly float GetLatestTimeForType(NoteType noteType)
        {
            var latest = 0f;
            for (var i = 0; i < NoteTypeCount; i++)
                if (((int)noteType >> i & 1) != 0) latest = Math.Max(latest, lastInteractionForNoteType[i]);
            return latest;
        }
    }

    [System.Runtime.CompilerServices.InlineArray(NoteTypeCount)]
    internal struct TimeByNoteType
    {
        private float _first;
    }
}
