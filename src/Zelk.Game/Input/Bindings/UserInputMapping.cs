namespace Zelk.Input;

/// <summary>
/// The bindings for one kind of device: those of the game, and the player's changed copies of them, which are stored as
/// one text.
/// </summary>
/// <typeparam name="M">A set of bindings as it is stored.</typeparam>
/// <typeparam name="U">A binding as it is stored.</typeparam>
/// <typeparam name="I">The store itself.</typeparam>
/// <typeparam name="C">The controllers.</typeparam>
/// <typeparam name="K">Their keys.</typeparam>
public abstract partial class UserInputMapping<M, U, I, C, K> : IUserInputMapping<M, U, C, K>
    where M : AbstractInputSourceMappingAsset<U>, new()
    where U : class, ISerializableControl, new()
    where I : UserInputMapping<M, U, I, C, K>, new()
    where C : BaseGameController
    where K : class, IKey
{
    private static I? instance;

    [Stored] private List<string> userMappingAssetsJson = [];
    private readonly List<M> userMappingAssets = [];
    private M[] inbuiltMappingAssets = [];

    /// <summary>What the save said when it was last read or written.</summary>
    private string _savedText = "";

    static UserInputMapping() => StaticState.OnReset(static () => instance = null);

    public static I Instance
    {
        get
        {
            if (instance is not null) return instance;
            instance = new I();
            instance.LoadInbuiltMappings();
            instance.LoadUserMappings();
            PlayerServiceManager.OnSaveDataCacheCleared += instance.FollowSave;
            return instance;
        }
    }

    public Type MappingAssetType => typeof(M);

    public List<string> UserMappingAssetsJson => userMappingAssetsJson;

    public IReadOnlyList<M> UserMappingAssets => userMappingAssets;

    public IReadOnlyList<M> InbuiltMappingAssets => inbuiltMappingAssets;

    /// <summary>The stored value that holds the player's bindings.</summary>
    protected abstract string UserInputSaveMappingName { get; }

    /// <summary>Found anew each time: whoever signs in has another save.</summary>
    private IStringValue? saveDataHandle => PlayerServiceManager.Instance?.GetLargeStringOrJson(UserInputSaveMappingName);

    protected abstract U CreateControlFromKey(ZelkCommands command, K key);

    protected abstract M? GetMappingForControllerFromList(C? controller, IReadOnlyList<M> mappings);

    /// <summary>Whether both are for the same device of the same player.</summary>
    protected virtual bool AreSimilar(M a, M b) => a.defaultPlayerId == b.defaultPlayerId;

    public M? GetDefaultMappingForController(C controller) =>
        GetMappingForControllerFromList(controller, inbuiltMappingAssets);

    public M? GetUserMappingForController(C controller) =>
        GetMappingForControllerFromList(controller, userMappingAssets);

    public M? GetActiveMappingForController(C controller) =>
        GetUserMappingForController(controller) ?? GetDefaultMappingForController(controller);

    /// <summary>Of several sets for one player, only the earliest stays.</summary>
    public bool RemoveDuplicatesPlayers() => RemoveUserMappings(asset =>
        userMappingAssets.FindIndex(other => AreSimilar(other, asset)) < userMappingAssets.IndexOf(asset));

    public bool RemoveUserMappings(Predicate<M> which)
    {
        var before = userMappingAssets.Count;
        for (var i = before - 1; i >= 0; i--)
            if (which(userMappingAssets[i])) userMappingAssets.RemoveAt(i);
        return userMappingAssets.Count < before;
    }
}
