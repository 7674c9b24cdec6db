namespace Tavrin;

// The objects under which pools and the things of the world map stand. They live as long as the player's state.
public sealed partial class DataManager
{
    public static Node? fieldWrapMonster, fieldWrapKingdom, fieldWrapResoures, fieldWrapForest, fieldWrapMountain;

    Node? _goWrapPool;

    void Init()
    {
        mIsTutorial = false;
        fieldWrapMonster = Node.AddChild("fieldWrapMonster");
        fieldWrapKingdom = Node.AddChild("fieldWrapKingdom");
        fieldWrapResoures = Node.AddChild("fieldWrapResoures");
        fieldWrapForest = Node.AddChild("fieldWrapForest");
        fieldWrapMountain = Node.AddChild("fieldWrapMountain");
    }

    public void InitPool() => _goWrapPool ??= Node.AddChild("Pool");

    /// <summary>Templates of what stands on the map, with how many copies a scroll over it needs.</summary>
    public static IEnumerable<(string Name, int Copies, int Code)> FieldObjects
    {
        get
        {
            foreach (var kind in FieldObjectCode.Kinds)
                foreach (int code in kind.Codes)
                    if (code != FieldObjectCode.Castle) yield return ($"fo_{FieldObjectCode.LookOf(code)}", kind.Copies, code);
                    else for (int step = 1; step <= 10; step++) yield return ($"fo_{code}_{step}", kind.Copies, code);
        }
    }

    /// <summary>Makes everything a scroll over the map will need, so that scrolling makes nothing. Called when the map opens.</summary>
    public void InitFieldObjectPool()
    {
        InitPool();
        var pools = Renew<ObjectPools>(_goWrapPool!);
        foreach (var (name, copies, code) in FieldObjects) pools.PreLoadObject(name, copies, code);
    }

    /// <summary>The same for the research tree, called when the castle opens.</summary>
    public void InitResearchPool()
    {
        var pool = Renew<ResearchPool>(Node);
        foreach (string name in (string[])["researchgrayLine", "researchyellowLine", "researchgraycircle", "researchyellowcircle"])
            pool.PreLoadPrefabObject(name, 20);
        pool.PreLoadPrefabObject("UIResearch", 60);
    }

    static T Renew<T>(Node owner) where T : Component, new()
    {
        owner.Get<T>()?.RemoveNow();
        return owner.Add<T>();
    }
}
