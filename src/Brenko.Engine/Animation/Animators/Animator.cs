namespace Brenko.Engine;

/// <summary>
/// Runs a controller on its object. Parameters are known by the hash of their name; one that the controller lacks
/// reads as 0 and is written in vain. Parameters and states stay as they are while the object is hidden.
/// </summary>
public sealed class Animator : Behaviour
{
    [Stored] private AnimatorController? _controller;

    private AnimatorLayerRun[] _layers = [];
    private float[] _parameters = [];
    private bool[] _usedTriggers = [];
    private AnimatorController? _boundTo;
    private ClipMixer? _mixer;
    private HookList.Entry? _entry;

    public AnimatorController? Controller { get => _controller; set => _controller = value; }

    /// <summary>Runs on whatever the time scale says.</summary>
    [field: Stored] public bool UnscaledTime { get; set; }

    [field: Stored] public float Speed { get; set; } = 1f;

    public IReadOnlyList<AnimatorParameter> Parameters => _controller?.Parameters ?? [];

    public int LayerCount => _controller?.Layers.Count ?? 0;

    internal ClipMixer Mixer => _mixer ??= new ClipMixer(SceneObject, _controller!.Values);

    /// <summary>The same for the same name in every run, and never 0.</summary>
    public static int Hash(string name)
    {
        var hash = 2166136261u;
        foreach (var c in name) hash = (hash ^ c) * 16777619u;
        return hash == 0u ? 1 : (int)hash;
    }

    public bool Has(int parameter) => _controller is { } c && c.IndexOf(parameter) >= 0;

    public bool Has(int parameter, AnimatorParameter.Kind type) =>
        _controller is { } c && c.IndexOf(parameter) is var place and >= 0 && c.Parameters[place].Type == type;

    public float GetFloat(int parameter) => Bind() && _controller!.IndexOf(parameter) is var place and >= 0 ? _parameters[place] : 0f;

    public int GetInt(int parameter) => (int)GetFloat(parameter);

    public bool GetBool(int parameter) => GetFloat(parameter) != 0f;

    public void SetFloat(int parameter, float value)
    {
        if (Bind() && _controller!.IndexOf(parameter) is var place and >= 0) _parameters[place] = value;
    }

    public void SetInt(int parameter, int value) => SetFloat(parameter, value);

    public void SetBool(int parameter, bool value) => SetFloat(parameter, value ? 1f : 0f);

    /// <summary>Lost on an animator that does not run: what happened while it was hidden is over when it is seen.</summary>
    public void SetTrigger(int parameter)
    {
        if (IsActiveAndEnabled) SetFloat(parameter, 1f);
    }

    public void ResetTrigger(int parameter) => SetFloat(parameter, 0f);

    /// <summary>-1 when there is none of that name.</summary>
    public int GetLayerIndex(string name)
    {
        for (var i = 0; i < LayerCount; i++)
            if (_controller!.Layers[i].Name == name) return i;
        return -1;
    }

    public float GetLayerWeight(int layer) => FindLayer(layer)?.Weight ?? 0f;

    public void SetLayerWeight(int layer, float weight)
    {
        if (FindLayer(layer) is { } run) run.Weight = Numbers.Clamp01(weight);
    }

    public void Play(string state, int layer = -1, float normalizedTime = 0f) => Play(Hash(state), layer, normalizedTime);

    /// <summary>Goes to a state at once, also when it is in it already. Layer -1 is the first that has such a state.</summary>
    public void Play(int state, int layer = -1, float normalizedTime = 0f) => CrossFade(state, 0f, layer, normalizedTime);

    public void CrossFade(string state, float seconds, int layer = -1, float normalizedTime = 0f) =>
        CrossFade(Hash(state), seconds, layer, normalizedTime);

    /// <summary>Goes to a state over so many seconds.</summary>
    public void CrossFade(int state, float seconds, int layer = -1, float normalizedTime = 0f)
    {
        if (!Bind()) return;
        for (var i = 0; i < _layers.Length; i++)
        {
            if (layer >= 0 && layer != i || _controller!.Layers[i].Find(state) is not { } found) continue;
            _layers[i].Enter(found, seconds, normalizedTime);
            return;
        }
    }

    /// <summary>The state that the layer is in, or fades to.</summary>
    public AnimatorStateInfo GetCurrentStateInfo(int layer = 0) => FindLayer(layer)?.Current ?? default;

    public bool IsInTransition(int layer = 0) => FindLayer(layer)?.IsFading ?? false;

    /// <summary>Starts over: first states, first values of all parameters, and targets looked up anew.</summary>
    public void Rebind()
    {
        _mixer?.WriteRest();
        AnimationStep.TellWritten();
        (_boundTo, _mixer) = (null, null);
        Bind();
    }

    /// <summary>Puts everything that it animates back to what it was before.</summary>
    public void WriteDefaultValues()
    {
        _mixer?.WriteRest();
        AnimationStep.TellWritten();
    }

    /// <summary>Moves on by so many seconds and writes the values, now.</summary>
    public void Update(float delta)
    {
        if (!Bind()) return;
        delta *= Speed;
        foreach (var layer in _layers) layer.Advance(delta, _parameters, _usedTriggers);
        for (var i = 0; i < _usedTriggers.Length; i++)
        {
            if (_usedTriggers[i]) _parameters[i] = 0f;
            _usedTriggers[i] = false;
        }
        foreach (var layer in _layers) layer.Mix(Mixer);
        Mixer.Write();
        AnimationStep.TellWritten();
    }

    /// <summary>Shows a state exactly as it is so many seconds after its start.</summary>
    internal void Show(int state, float seconds)
    {
        if (!Bind()) return;
        foreach (var layer in _layers)
            if (layer.Find(state) is { } found) layer.Show(found, seconds);
        foreach (var layer in _layers) layer.Mix(Mixer);
        Mixer.Write();
        AnimationStep.TellWritten();
    }

    internal void Step() => Update(UnscaledTime ? Clock.UnscaledDelta : Clock.Delta);

    protected internal override void OnEnable() => _entry = AnimationStep.Animators.Add(this);

    protected internal override void OnDisable() => _entry?.Remove();

    private AnimatorLayerRun? FindLayer(int layer) => Bind() && (uint)layer < (uint)_layers.Length ? _layers[layer] : null;

    /// <returns>False without a controller.</returns>
    private bool Bind()
    {
        if (_controller == _boundTo) return _controller is not null;
        _boundTo = _controller;
        _mixer = null;
        _parameters = new float[Parameters.Count];
        _usedTriggers = new bool[Parameters.Count];
        _layers = new AnimatorLayerRun[LayerCount];
        for (var i = 0; i < _parameters.Length; i++) _parameters[i] = Parameters[i].DefaultValue;
        for (var i = 0; i < _layers.Length; i++) _layers[i] = new AnimatorLayerRun(this, _controller!.Layers[i], i);
        foreach (var layer in _layers) layer.Start();
        return _controller is not null;
    }
}
