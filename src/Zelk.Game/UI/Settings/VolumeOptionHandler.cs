/*
 * Loops a named sound effect while its control is selected, and passes a changed option value on
 * to the mixer. Selecting starts the loop, deselecting or disabling stops it, and the audio source
 * held by reference links the two.
 */
namespace Zelk.UI;

/// <summary>Lets a volume be heard while it is chosen.</summary>
public sealed class VolumeOptionHandler : Behaviour, ISelectHandler, IDeselectHandler
{
    /// <summary>By its name among the sound effects.</summary>
    public string? nameOfSoundEffectToLoop;

    [NotStored] private LocalComponentGetter<ZuNavigableOptionMultiChoice_IntValue> _intValue;
    [NotStored] private AudioSource? _audioSource;
    [NotStored] private int? _valueWas;

    public void OnSelect(BaseEventData eventData)
    {
        if (SoundEffectAssets.Instance.Alive() is not { } sounds) return;
        SoundEffectPlayer.Instance.StartOrStopLooping(sounds.GetSoundEffect(nameOfSoundEffectToLoop), ref _audioSource, shouldPlay: true);
    }

    public void OnDeselect(BaseEventData eventData) => Silence();

    protected override void OnUpdate()
    {
        if (!_intValue.TryGetValue(this, out var option)) return;
        var value = option.Value.GetValue();
        // Null means that no value has been read yet, so the first one is only remembered; a later
        // step from 5 to 6 sets the volume once.
        if (_valueWas != null && _valueWas != value) SaveDataLoader.SetMixerVolume(option.Value);
        _valueWas = value;
    }

    protected override void OnDisable() => Silence();

    private void Silence()
    {
        if (_audioSource != null) SoundEffectPlayer.Instance.StopLooping(ref _audioSource);
    }
}
