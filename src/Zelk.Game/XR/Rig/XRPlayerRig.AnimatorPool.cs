/*
 * Reuses animated effects instead of making a new one each time: Spawn hands one out, still to be
 * placed and activated by the caller, and Update takes it back once it has ended.
 */
namespace Zelk.XR;

public sealed partial class XRPlayerRig
{
    /// <summary>Short effects that are played again and again.</summary>
    private sealed class AnimatorPool
    {
        private static readonly int EffectDoneState = Animator.Hash("EffectDoneState");

        private readonly UnorderedArray<Animator> _inactive = new(), _active = new();

        public Animator? Spawn(SceneObject? template, Transform? parent)
        {
            if (!parent.IsAlive()) return null;
            // A pooled effect is taken whatever the template and parent, so one pool should serve
            // one kind of effect.
            var effect = _inactive.Pop().Alive();
            if (effect is null && template.IsAlive() && template.Get<Animator>() is not null)
                effect = SceneObject.Instantiate(template, parent).Get<Animator>();
            if (effect is null) return null;
            effect.Rebind();
            _active.Add(effect);
            return effect;
        }

        /// <summary>Puts away what has ended.</summary>
        public void Update()
        {
            // Backward, so that removing an entry does not skip one that is still to be checked.
            for (var i = _active.Length - 1; i >= 0; i--)
            {
                var effect = _active[i];
                if (effect.IsAlive())
                {
                    // An inactive effect counts as ended, so callers must activate theirs before
                    // the next Update.
                    if (effect.IsActiveAndEnabled && !AnimatorUtils.IsState(effect, EffectDoneState)) continue;
                    effect.SceneObject.SetActive(false);
                    _inactive.Add(effect);
                }
                _active.RemoveAt(i);
            }
        }
    }
}
