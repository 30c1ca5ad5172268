/*
 * Turns the scene objects below a root into the tree of states and fills the public static fields
 * by name. Build empties the old tree, then SetupChildren walks depth first and registers each
 * state before its children, while GetOrAddState finds or adds the component and fills its field.
 */
using System.Reflection;

namespace Zelk.States;

public static partial class GameStates
{
    private static readonly FieldInfo[] Fields =
        typeof(GameStates).GetFields(BindingFlags.Public | BindingFlags.Static);

    /// <summary>Makes a state of every object below the root's, and fills the fields.</summary>
    public static void Build(RootGameState root)
    {
        Forget();
        SetupChildren(root);
        Root = root;
        // Fields that the walk left empty get the first state registered under their name, if its
        // class fits.
        foreach (var field in Fields)
            if (field.GetValue(null) == null && Find(field.Name) is { } state &&
                field.FieldType.IsInstanceOfType(state))
                field.SetValue(null, state);
    }

    private static void SetupChildren(GameState state)
    {
        // The root has no parentStates and gets a path of itself alone. Paths run from the root
        // down, so parents[^1] is the direct parent.
        state.allStatesUpIncludingMe = [.. state.parentStates ?? [], state];
        AllGameStates.Add(state);
        if (!AllNamedGameStates.TryGetValue(state.StateName, out var namesakes))
            AllNamedGameStates.Add(state.StateName, namesakes = []);
        namesakes.Add(state);

        var children = new List<GameState>();
        for (var i = 0; i < state.Transform.ChildCount; i++)
        {
            var child = GetOrAddState(state.Transform.GetChild(i).SceneObject);
            child.parentStates = state.allStatesUpIncludingMe;
            child.stateDepth = state.stateDepth + 1;
            child.siblingIndex = children.Count;
            children.Add(child);
            // Comes after the child's parentStates and stateDepth are set, since the recursion
            // builds the next level from them.
            SetupChildren(child);
        }
        state.childStates = [.. children];
    }

    private static GameState GetOrAddState(SceneObject o)
    {
        var field = Array.Find(Fields, field => field.Name == o.Name);
        var state = o.Get<GameState>();
        // The field's own class is added only while the field is null, which is why Forget must
        // run before the walk.
        if (state == null && field != null && field.GetValue(null) == null) state = (GameState)o.Add(field.FieldType);
        state ??= o.Add<GameState>();
        // Of several namesakes a field of the plain class gets the last, one of a class of its own the first.
        if (field != null && field.FieldType.IsInstanceOfType(state)) field.SetValue(null, state);
        if (o.Get<GameStateConfig>() is { } config) state.Config = config.config;
        return state;
    }

    private static void Forget()
    {
        foreach (var field in Fields) field.SetValue(null, null);
        AllGameStates.Clear();
        AllNamedGameStates.Clear();
    }
}
