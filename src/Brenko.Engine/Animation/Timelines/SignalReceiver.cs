namespace Brenko.Engine;

/// <summary>Does what timelines signal.</summary>
public sealed class SignalReceiver : Behaviour
{
    private struct Reaction
    {
        public string signal;
        public Action act;
    }

    [Stored] private List<Reaction> _reactions = [];

    public SignalReceiver On(string signal, Action act)
    {
        _reactions.Add(new Reaction { signal = signal, act = act });
        return this;
    }

    /// <summary>An error in one reaction is logged and stops none of the others.</summary>
    public void Receive(string signal)
    {
        for (var i = 0; i < _reactions.Count; i++)
        {
            if (_reactions[i].signal != signal) continue;
            try
            {
                _reactions[i].act();
            }
            catch (Exception e)
            {
                Log.Exception(e, $"signal '{signal}' to {this}");
            }
        }
    }
}
