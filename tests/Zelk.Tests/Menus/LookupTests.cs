/*
 * Checks that objects which share a name are found in the right order: a transform lookup answers
 * with the earliest one still active, an animator lookup hands a track the latest one still
 * enabled. Both tests make their objects through Named, which fills in the component while its
 * object is inactive and then activates it, so the name is set before the component can announce
 * itself.
 */
using Zelk.UI;

namespace Zelk.Tests.Menus;

public class LookupTests
{
    [Fact]
    public void The_first_of_a_name_counts_until_it_goes()
    {
        using var host = new TestHost();
        var heard = new List<string?>();
        NamedTransformLookup.GetLookup("place")!.OnTransformChanged += place => heard.Add(place?.Name);
        var (a, b) = (Place("a"), Place("b"));
        Assert.Same(a.Transform, NamedTransformLookup.GetTransform("place"));
        a.SetActive(false);
        Assert.Same(b.Transform, NamedTransformLookup.GetTransform("place"));
        EngineObject.DestroyNow(b);
        // Placing b raises nothing, because a still counts. Switching a off brings b, and
        // destroying b leaves nobody, heard as null.
        Assert.Equal(["a", "b", null], heard);
        Assert.Null(NamedTransformLookup.GetTransform(""));
    }

    [Fact]
    public void A_track_is_bound_to_the_latest_of_its_name()
    {
        using var host = new TestHost();
        var timeline = new Timeline("show");
        var track = timeline.Clips(null, "hero");
        var player = new SceneObject("player").Add<TimelinePlayer>();
        player.Asset = timeline;
        var hookups = player.SceneObject.Add<PlayableDirectorNamedAnimatorHookupHandler>();
        // Off while the list is exchanged, so that switching on finds both entries. The heroes
        // come later still, so the binding has to follow arrivals.
        hookups.Enabled = false;
        hookups.playableHookups = [new() { name = "someone", key = "hero" }, new() { name = "someone", key = "nobody" }];
        hookups.Enabled = true;
        var (a, b) = (Hero(), Hero());
        Assert.Same(b.animator, player.GetBinding(track));
        b.Enabled = false;
        Assert.Same(a.animator, player.GetBinding(track));
    }

    private static SceneObject Place(string name) => Named<NamedTransformLookup>(name, static lookup => lookup.lookupName = "place").SceneObject;

    private static NamedAnimatorLookup Hero() => Named<NamedAnimatorLookup>(
        "hero", static lookup => (lookup.lookupName, lookup.animator) = ("someone", lookup.SceneObject.Add<Animator>()));

    private static T Named<T>(string name, Action<T> set) where T : Behaviour
    {
        var o = new SceneObject(name);
        o.SetActive(false);
        var lookup = o.Add<T>();
        set(lookup);
        o.SetActive(true);
        return lookup;
    }
}
