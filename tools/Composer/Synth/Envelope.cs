namespace Composer;

/// <summary>Attack, decay, sustain, release; times in seconds, curves exponential as in analogue gear.</summary>
public struct Envelope(double attack, double decay, double sustain, double release)
{
    private readonly double _attackStep = 1 / Max(1, attack * StereoBuffer.Rate);
    private readonly double _decayFactor = Factor(decay);
    private readonly double _releaseFactor = Factor(release);
    private readonly double _sustain = sustain;
    private double _level;
    private bool _rising = true;

    public readonly double Level => _level;

    public double Next(bool held)
    {
        if (!held)
        {
            _rising = false;
            return _level *= _releaseFactor;
        }
        if (!_rising)
            return _level = _sustain + (_level - _sustain) * _decayFactor;
        _level += _attackStep;
        if (_level < 1)
            return _level;
        _rising = false;
        return _level = 1;
    }

    /// <summary>After the given time a thousandth (60 dB) is left.</summary>
    private static double Factor(double seconds) => Exp(-6.9 / Max(1, seconds * StereoBuffer.Rate));
}
