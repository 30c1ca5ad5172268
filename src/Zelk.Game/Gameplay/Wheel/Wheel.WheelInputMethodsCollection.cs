/*
 * Creates the input methods of one wheel and decides which of them may act. The constructor fills
 * the list and enables everything; ApplySettings then narrows this down for a play, and has to run
 * again when the control style or the computer's control changes.
 */
namespace Zelk.Gameplay;

public static partial class Wheel
{
    /// <summary>
    /// All ways to play one wheel, in the order in which they are asked: the first that taps in a frame provides the
    /// tap.
    /// </summary>
    public sealed class WheelInputMethodsCollection : List<WheelInputMethod>
    {
        /// <summary>
        /// GamepadControlStyle is an index into this array, so another order here changes which
        /// style a setting selects, as well as the order of asking.
        /// </summary>
        private readonly WheelInputMethod[] _controllerInputMethods =
        [
            new SimpleControllerWheelInput(), new OldControllerSingleAxisWheelInput(),
            new ControllerRotationWheelInputMethod(),
        ];

        private readonly RecordedInputPlaybackWheelInput _recordedInputPlaybackWheelInput = new();

        public WheelInputMethodsCollection()
        {
            AddRange(_controllerInputMethods);
            Add(touchInputMethod);
            Add(new MouseWheelInput());
            Add(new ButtonWheelAndDrumInput());
            MidiWheelInputHelper.AddIfAvailable(this);
            Add(new MotionInput());
            Add(new AIWheelInputMethod());
            if (XRSystem.Instance is not null) Add(xrInputMethod = new XRWheelInputMethod());
            Add(_recordedInputPlaybackWheelInput);
            for (var i = Count - 1; i >= 0; i--) this[i].SetEnabled(true);
        }

        public TouchWheelInput touchInputMethod { get; } = new();

        /// <summary>None where nobody has a headset.</summary>
        public XRWheelInputMethod? xrInputMethod { get; }

        /// <summary>Enables what the player has chosen, or the computer player alone.</summary>
        public void ApplySettings(PlayState playState)
        {
            var isComputer = playState.wheelState.IsCpuControlled;
            // While input is being recorded for debugging, no recording is played back.
            var isReplayed = !DebugOptions.RecordInput && RecordedWheelInputs.HasRecordingForPlayState(playState);
            var chosen = _controllerInputMethods.GetClampedElementOrDefault(playState.Settings.GamepadControlStyle);
            foreach (var method in this)
            {
                // The playback needs a recording, and a controller style has to be the chosen one;
                // other methods are always wanted. With style 1 chosen, 0 and 2 are switched off.
                // A computer player overrides all this and leaves only AIWheelInputMethod enabled.
                var isUnwanted = method == _recordedInputPlaybackWheelInput ? !isReplayed : method != chosen && IsControllerStyle(method);
                method.SetEnabled(method is AIWheelInputMethod ? isComputer : !isComputer && !isUnwanted);
            }
        }

        private bool IsControllerStyle(WheelInputMethod method)
        {
            foreach (var style in _controllerInputMethods)
                if (style == method) return true;
            return false;
        }
    }
}
