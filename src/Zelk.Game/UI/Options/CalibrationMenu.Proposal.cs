namespace Zelk.UI;

/// <summary>What follows from a run, if the player wants it.</summary>
public sealed partial class CalibrationMenu
{
    private static readonly TranslationReference ApplyAverageValue = new("Calibration_ApplyAverageValue");

    /// <summary>Taps that are seen too late are counted earlier; music that is heard too late plays earlier.</summary>
    private void Propose()
    {
        var isByEar = PracticeType.GetValue() == ByEar;
        var average = _state.AverageMilliseconds;
        var offset = (int)Math.Round(average, MidpointRounding.ToEven);
        ModalMessageDialog.Instance?.AddMessage(new ModalMessageDialog.ModalMessage
        {
            message = ApplyAverageValue.Formated(
                (isByEar ? "AudioLatency" : "Calibration_InputOffset").TranslationOrThis(), GetProposedValue(isByEar, offset),
                average.ToString("+0.0;-0.0;0.0", App.PlayerCulture)),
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
            byEarButton.Alive()?.BecomeSelected();
        }
        (isByEar ? audioLatencyPicker : inputOffsetPicker).Alive()?.SetupValues();
    }
}
