namespace Engine;

/// <summary>Objects and components of one copy while it is put together.</summary>
internal sealed class TemplateCopy(Stage stage, Node[] nodes, Component[][] components)
{
    public Stage Stage => stage;
    public Node[] Nodes => nodes;
    public Component[][] Components => components;
}

/// <summary>One object of a template, ready to be made again and again.</summary>
internal sealed class TemplateObject(TemplateLine line, int parent)
{
    public TemplateLine Line => line;
    public int Parent => parent;
    public string Name { get; set; } = line.Name ?? line.Type;
    public List<Type> Types { get; } = [];
    public bool Hidden { get; set; }
    public int? Layer { get; set; }
    public string Tag { get; set; } = "";
    public Vector3 Position { get; set; }
    public Vector3 Scale { get; set; } = Vector3.One;
    public Vector3 Angles { get; set; }

    public int Find<T>() => Types.FindIndex(static t => typeof(T).IsAssignableFrom(t));
    public bool Has<T>() => Find<T>() >= 0;
}

/// <summary>A template worked out once: which objects to make, then what to set on them, in order.</summary>
internal sealed class TemplatePlan
{
    public List<TemplateObject> Objects { get; } = [];
    public List<Action<TemplateCopy>> Steps { get; } = [];

    public Node Make(Stage stage, Node? parent, string name) => stage.Assemble(() =>
    {
        var nodes = new Node[Objects.Count];
        var components = new Component[Objects.Count][];
        for (int i = 0; i < nodes.Length; i++)
        {
            var o = Objects[i];
            var n = nodes[i] = stage.NewNode(i == 0 ? name : o.Name, i == 0 ? parent : nodes[o.Parent]);
            if (o.Layer is { } layer) n.Layer = layer;
            (n.Tag, n.Active, n.LocalPosition, n.LocalScale) = (o.Tag, !o.Hidden, o.Position, o.Scale);
            if (o.Angles != default) n.LocalAngles = o.Angles;
            var made = components[i] = new Component[o.Types.Count];
            for (int c = 0; c < made.Length; c++) made[c] = n.Add((Component)Activator.CreateInstance(o.Types[c])!);
        }
        nodes[0].IsCopy = true;
        var copy = new TemplateCopy(stage, nodes, components);
        foreach (var step in Steps) step(copy);
        return nodes[0];
    });

    /// <summary>The first object of a name at or below another.</summary>
    public int Find(string name, int below = 0, Type? with = null)
    {
        for (int i = below; i < Objects.Count; i++)
        {
            if (i > below && Objects[i].Parent < below) break;
            if (Objects[i].Name == name && (with == null || with == typeof(Node) || Objects[i].Types.Exists(with.IsAssignableFrom))) return i;
        }
        return -1;
    }
}
