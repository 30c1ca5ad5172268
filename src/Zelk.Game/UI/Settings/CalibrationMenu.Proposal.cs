namespace Zelk.UI;

/// <summary>What follows from a run, if the player wants it.</summary>
public sealed partial class CalibrationMenu
{
    private static readonly TranslationReference ApplyAverageValue = new("Calibration_ApplyAverageValue");
    private static readonly TranslationReference Late = new("Calibration_Late"), Early = new("Calibration_Early");

    /// <summary>Taps that are seen too late are counted earlier; music that is heard too late plays earlier.</summary>
    private void Propose(bool isByEar)
    {
        var offset = (int)Math.Round(_state.AverageMilliseconds, MidpointRounding.ToEven);
        ModalMessageDialog.Instance?.AddMessage(new ModalMessageDialog.ModalMessage
        {
            message = ApplyAverageValue.Formated(
                (isByEar ? "AudioLatency" : "Calibration_InputOffset").TranslationOrThis(), GetProposedValue(isByEar, offset),
                (offset < 0 ? Early : Late).Formated(Math.Abs(offset))),
            affirmativeText = Strings.Accept,
            affirmativeCallback = () => Accept(isByEar, offset),
            altText = Strings.Calibration_TryAgain,
            altCallback = isByEar ? MeasureByEar : MeasureByEye,
            cancelText = Strings.Cancel,
            cancelCallback = ModalMessageDialog.EmptyCallback,
        });
    }

    /// <summary>In milliseconds.</summary>
    private int GetProposedValue(bool isByEar, int offset) => isByEar
        ? AudioLatency.GetValue() + offset
        : _firstController.GetTimeOffsetInTicks() / Note.TicksPerMillisecond - offset;

    private void Accept(bool isByEar, int offset)
    {
        var value = GetProposedValue(isByEar, offset);
        if (isByEar) AudioLatency.SetValue(value);
        else
        {
            _knownInputOffset = value * Note.TicksPerMillisecond;
            GameControllerCalibrationExtensions.ShareTimeOffsetInTicks(_knownInputOffset);
            // The ear is next: it measures what the eye has left.
            if (ZuCustomiseMenu.Instance is { } menu) menu.LastSelectedSceneObject = byEarButton.Alive()?.SceneObject;
        }
        (isByEar ? audioLatencyPicker : inputOffsetPicker).Alive()?.SetupValues();
    }
}
