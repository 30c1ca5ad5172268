/*
 * Builds 10,000 small random trees and lets the hooks of their components change the tree while it
 * is already changing. Act does one random deed, the deed makes the engine call hooks of Meddler,
 * and those call Act again through Meddle, so deeds nest until _deedsLeft runs out. Check then
 * compares the counters of each Meddler with the state of its object, once after a step and once
 * after the whole tree is destroyed. The lists, the random source and the budget are static and
 * shared by all of this, so they are refilled or cleared for each tree.
 */
namespace Zelk.Tests.Engine;

/// <summary>Trees whose hooks create, destroy, move and switch whatever they get hold of.</summary>
public sealed class RandomTreeTests
{
    private const int Trees = 10_000;

    private static readonly List<SceneObject> Objects = [];
    private static readonly List<Meddler> Meddlers = [];
    /// <summary>
    /// Seeded anew with the number of the tree. The messages in Check begin with that number, so a
    /// failing tree can be built again alone.
    /// </summary>
    private static Random _random = new(0);
    /// <summary>
    /// Bounds the nesting, since a deed may set off hooks that do further deeds.
    /// </summary>
    private static int _deedsLeft;

    private sealed class Meddler : Behaviour
    {
        /// <summary>
        /// Created and Destroyed only count up, while Enabled_ goes up and down and must rest at 0
        /// or 1.
        /// </summary>
        public int Created, Enabled_, Destroyed;

        /// <summary>
        /// Registered on construction and not in OnCreated, so that a component destroyed before
        /// that hook ran is checked as well.
        /// </summary>
        public Meddler() => Meddlers.Add(this);

        public bool IsCorpse => IsDestroyed || SceneObject.IsDestroyed;

        /// <summary>
        /// Each hook counts before it meddles, because meddling may call other hooks of this same
        /// component before it returns.
        /// </summary>
        protected override void OnCreated() { Created++; Meddle(); }
        protected override void OnEnable() { Enabled_++; Meddle(); }
        protected override void OnDisable() { Enabled_--; Meddle(); }
        protected override void OnDestroy() { Destroyed++; Meddle(); }
        protected override void OnParentChanged() => Meddle();
        protected override void OnChildrenChanged() => Meddle();

        private void Meddle()
        {
            if (_random.Next(2) == 0) return;
            // Mostly with those that are in the middle of something themselves.
            Act(_random.Next(3) switch { 0 => SceneObject, 1 => Transform.Parent?.SceneObject ?? SceneObject, _ => Any() });
        }
    }

    [Fact]
    public void Hooks_may_do_to_each_other_what_they_like()
    {
        using var host = new TestHost();
        for (var seed = 0; seed < Trees; seed++)
        {
            _random = new Random(seed);
            _deedsLeft = 60;
            var root = new SceneObject("root");
            // Any needs at least one object to choose from. Destroyed ones stay in the list until
            // the tree is done, and Act passes over them.
            Objects.Add(root);
            for (var i = 0; i < 12; i++) Act(Any());
            host.Step();
            foreach (var meddler in Meddlers.ToArray()) Check(meddler, seed);

            // A fresh budget lets the hooks go on meddling during the destruction too.
            _deedsLeft = 10;
            while (Scene.Roots.Count > 0) EngineObject.DestroyNow(Scene.Roots[0].SceneObject);
            foreach (var meddler in Meddlers) Check(meddler, seed);
            Assert.All(Objects, static o => Assert.True(o.IsDestroyed));
            Objects.Clear();
            Meddlers.Clear();
        }
    }

    private static void Check(Meddler meddler, int seed)
    {
        var o = meddler.SceneObject;
        // Worked out from the object's own switch and the answer of its parent, so a wrong answer
        // shows at the level where it arises.
        var isActive = !o.IsDestroyed && o.ActiveSelf && (o.Transform.Parent?.SceneObject.ActiveInHierarchy ?? true);
        Assert.True(o.ActiveInHierarchy == isActive, $"{seed}: {o} does not know whether it is active.");
        var isOn = isActive && !meddler.IsDestroyed && meddler.Enabled;
        Assert.True(meddler.Enabled_ == (isOn ? 1 : 0), $"{seed}: enabled {meddler.Enabled_} times more often than disabled.");
        // A dead component must have had as many OnDestroy as OnCreated: one each, or none at all
        // if it died before it was created. A living one must have had no OnDestroy.
        Assert.True(meddler.Destroyed == (meddler.IsCorpse ? meddler.Created : 0), $"{seed}: destroyed {meddler.Destroyed} times.");
    }

    private static SceneObject Any() => Objects[_random.Next(Objects.Count)];

    private static void Act(SceneObject target)
    {
        // The budget is charged before the target is looked at, so a deed aimed at a destroyed
        // object is spent as well.
        if (_deedsLeft-- <= 0 || target.IsDestroyed) return;
        // Creating has two of the nine numbers, which helps the tree grow against the deeds that
        // destroy. Numbers 7 and 8 do nothing when their condition is not met.
        switch (_random.Next(9))
        {
            case 0 or 1: Objects.Add(new SceneObject("child", target.Transform, typeof(Meddler), typeof(Meddler))); break;
            case 2: target.Add<Meddler>(); break;
            case 3: EngineObject.DestroyNow(target); break;
            case 4: EngineObject.DestroyNow(target.Get<Meddler>()); break;
            case 5: EngineObject.Destroy(target); break;
            case 6: target.SetActive(!target.ActiveSelf); break;
            case 7 when target.Get<Meddler>() is { } meddler: meddler.Enabled = !meddler.Enabled; break;
            // A parent from below the target is refused, as it would close the tree into a loop.
            case 8 when Any() is { IsDestroyed: false } parent && !parent.Transform.IsChildOf(target.Transform):
                target.Transform.SetParent(parent.Transform);
                break;
        }
    }
}
