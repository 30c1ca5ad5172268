/*
 * Maps the name of a speech sound to the run of steps that forms it: one step for steady sounds,
 * two for gliding vowels and for "ch" and "j", three for plosives. V, Closure and Plosive build
 * the recurring shapes, and Named is the way in. Voice strings the steps of a syllable together by
 * their Length and moves its resonances towards F1, F2 and F3 as it goes. The table is static and
 * Named hands out its own arrays, so callers must only read them.
 */
namespace Composer;

/// <summary>One speech sound: where the mouth's resonances lie, and what the voice, breath and friction do.</summary>
public sealed record Phoneme(
    double F1, double F2, double F3, double Voice = 1, double Breath = 0.02, double Hiss = 0, double HissTone = 0,
    double HissWidth = 0.5, double Length = 0.08, bool Vowel = false, bool Stop = false, bool Nasal = false)
{
    /// <summary>
    /// An entry needs at least one step, because Voice reads the first without a check, and a sung
    /// vowel may have two at most, since Voice places just the first two. The zero F1 of "h" is a
    /// signal: Voice then takes the mouth of the next step.
    /// </summary>
    private static readonly Dictionary<string, Phoneme[]> Table = new()
    {
        ["ii"] = [V(330, 2600, 3250)], ["i"] = [V(430, 2250, 3000)], ["e"] = [V(590, 2050, 2850)],
        ["a"] = [V(880, 1750, 2700)], ["ah"] = [V(850, 1230, 2750)], ["uh"] = [V(720, 1350, 2700)],
        ["aw"] = [V(620, 950, 2650)], ["u"] = [V(470, 1150, 2600)], ["uu"] = [V(350, 1250, 2450), V(340, 1050, 2400)],
        ["er"] = [V(500, 1500, 1850)], ["ax"] = [V(560, 1600, 2700)],
        ["ai"] = [V(850, 1280, 2700), V(400, 2350, 3000)], ["ei"] = [V(540, 2150, 2850), V(360, 2550, 3150)],
        ["oi"] = [V(580, 950, 2600), V(400, 2300, 2950)], ["au"] = [V(850, 1300, 2700), V(430, 1000, 2550)],
        ["ou"] = [V(560, 1080, 2600), V(380, 850, 2500)],
        ["w"] = [new(310, 680, 2250, 0.8, Length: 0.09)], ["y"] = [new(290, 2500, 3250, 0.7, Length: 0.07)],
        ["r"] = [new(340, 1180, 1600, 0.75, Length: 0.085)], ["l"] = [new(360, 1150, 2950, 0.65, Length: 0.075)],
        ["m"] = [new(270, 1050, 2300, 0.5, Length: 0.1, Nasal: true)],
        ["n"] = [new(280, 1650, 2650, 0.5, Length: 0.1, Nasal: true)],
        ["ng"] = [new(280, 2200, 2800, 0.42, Length: 0.09, Nasal: true)],
        ["h"] = [new(0, 0, 0, 0, 0.5, Length: 0.07)],
        ["f"] = [new(380, 1150, 2500, 0, 0, 0.16, 7200, 0.2, 0.1)],
        ["th"] = [new(380, 1500, 2700, 0, 0, 0.12, 6200, 0.15, 0.09)],
        ["s"] = [new(350, 1750, 2800, 0, 0, 0.42, 7600, 0.55, 0.11)],
        ["sh"] = [new(350, 1950, 2800, 0, 0, 0.45, 3500, 0.5, 0.11)],
        ["v"] = [new(320, 1150, 2500, 0.45, 0, 0.06, 6500, 0.2, 0.07)],
        ["dh"] = [new(330, 1450, 2650, 0.5, 0, 0.05, 6000, 0.15, 0.05)],
        ["z"] = [new(330, 1750, 2800, 0.4, 0, 0.22, 7400, 0.5, 0.09)],
        ["zh"] = [new(330, 1950, 2800, 0.4, 0, 0.25, 3500, 0.5, 0.09)],
        ["p"] = Plosive(330, 850, 2300, 0, 900, 0.35, 0.045), ["t"] = Plosive(350, 1800, 2850, 0, 4300, 0.8, 0.055),
        ["k"] = Plosive(330, 2000, 2500, 0, 2100, 0.6, 0.055),
        ["b"] = Plosive(300, 850, 2300, 0.18, 800, 0.22, 0.012),
        ["d"] = Plosive(320, 1800, 2850, 0.18, 4200, 0.34, 0.014),
        ["g"] = Plosive(300, 1700, 2300, 0.25, 1700, 0.2, 0.012),
        ["ch"] = [Closure(350, 1900, 2800, 0), new(350, 1950, 2800, 0, 0, 0.5, 3600, 0.5, 0.08)],
        ["j"] = [Closure(330, 1900, 2800, 0.18), new(330, 1950, 2800, 0.35, 0, 0.35, 3500, 0.5, 0.05)],
    };

    /// <summary>
    /// Names match exactly, so "AH" throws, and so does the empty name that a double space in a
    /// syllable yields.
    /// </summary>
    public static Phoneme[] Named(string name) =>
        Table.GetValueOrDefault(name) ?? throw new FormatException($"There is no speech sound '{name}'.");

    /// <summary>
    /// The Vowel flag is what lets Voice find the core of a syllable.
    /// </summary>
    private static Phoneme V(double f1, double f2, double f3) => new(f1, f2, f3, Vowel: true);

    /// <summary>
    /// A closure has neither breath nor hiss, just the voicing given. It lasts 0.055 s, so "p"
    /// takes 0.055 + 0.012 + 0.045 = 0.112 s in all.
    /// </summary>
    private static Phoneme Closure(double f1, double f2, double f3, double voice) =>
        new(f1, f2, f3, voice, 0, 0, 0, 0.5, 0.055, Stop: true);

    /// <summary>The mouth shuts, bursts open, and breath follows until the voice is back.</summary>
    private static Phoneme[] Plosive(double f1, double f2, double f3, double voice, double tone, double burst,
        double breath) =>
    [
        Closure(f1, f2, f3, voice),
        new(f1, f2, f3, 0, 0.1, burst, tone, 0.5, 0.012, Stop: true),
        new(f1 + 120, f2, f3, voice > 0 ? 0.5 : 0, voice > 0 ? 0.1 : 0.9, burst * 0.4, tone, 0.4, breath),
    ];
}
