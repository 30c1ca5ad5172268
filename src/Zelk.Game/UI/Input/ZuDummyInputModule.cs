namespace Zelk.UI;

/// <summary>Takes over while input is blocked, so that nothing in the interface reacts.</summary>
public sealed class ZuDummyInputModule : BaseInputModule
{
    public override bool IsModuleSupported() => InputMapping.IsInputDisabled;

    public override void Process()
    {
    }
}
