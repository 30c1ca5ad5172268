namespace Zelk.Gameplay;

/// <summary>Where a wheel that speaks MIDI joins the game: whoever has one says what reads it.</summary>
public static class MidiWheelInputHelper
{
    static MidiWheelInputHelper() => StaticState.OnReset(static () => (Service, Method) = (null, null));

    /// <summary>An <see cref="IInputService"/>; none without such a wheel.</summary>
    public static Type? Service { get; set; }

    public static Func<WheelInputMethod>? Method { get; set; }

    public static void AddIfAvailable(List<Type> services)
    {
        if (Service != null) services.Add(Service);
    }

    public static void AddIfAvailable(Wheel.WheelInputMethodsCollection methods)
    {
        if (Method != null) methods.Add(Method());
    }
}
