namespace Zelk.Framework;

/// <summary>Why a pack can't be taken.</summary>
/// <param name="Notice">Tells the player, who may mend it.</param>
/// <param name="Place">The folder or the file that is wrong.</param>
/// <param name="Details">For the log, and for whoever makes the pack.</param>
public sealed record PackFault(TranslationReference Notice, string Place, string Details)
{
    public override string ToString() => $"{Place}: {Details}";
}
