namespace Zelk.Input;

/// <summary>The joysticks that turntables are read from. None are, until somebody sets one that reads them.</summary>
public static class LegacyJoysticks
{
    static LegacyJoysticks() => StaticState.OnReset(static () => Current = new None());

    public static ILegacyJoysticks Current { get; set; } = new None();

    private sealed class None : ILegacyJoysticks
    {
        public IReadOnlyList<string> Names => [];

        public float GetAxisRaw(string axis) => 0f;

        public bool GetKey(KeyCode button) => false;

        public bool GetKeyDown(KeyCode button) => false;

        public bool GetKeyUp(KeyCode button) => false;
    }
}
