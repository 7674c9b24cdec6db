using System.Reflection;

namespace Engine;

/// <summary>One bound handler: a method of an object, found by name, with arguments that can be set.</summary>
public sealed class UIHandler
{
    private const BindingFlags Any = BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;
    private readonly Delegate? _call;
    private readonly MethodInfo _method;

    public UIHandler(Action action)
    {
        (_call, _method, Target) = (action, action.Method, action.Target);
    }

    /// <param name="arguments">When fewer are given than the method takes, the touched object fills the first gap.</param>
    public UIHandler(object target, string method, params object?[] arguments)
        : this(target, FindMethod(target.GetType(), method) ?? throw new MissingMethodException(target.GetType().Name, method), arguments) { }

    internal UIHandler(object target, MethodInfo method, object?[] arguments)
    {
        (_method, Target, Arguments) = (method, target, arguments);
        if (method.GetParameters().Length == 0 && method.ReturnType == typeof(void))
            _call = method.IsStatic ? method.CreateDelegate<Action>() : method.CreateDelegate<Action>(target);
    }

    public object? Target { get; }
    public string Name => _method.Name;
    public object?[] Arguments { get; set; } = [];

    internal static MethodInfo? FindMethod(Type type, string name)
    {
        for (var t = type; t != null && t != typeof(Component); t = t.BaseType)
        {
            MethodInfo? found = null;
            foreach (var m in t.GetMethods(Any | BindingFlags.DeclaredOnly))
                if (m.Name == name && (found == null || m.GetParameters().Length < found.GetParameters().Length)) found = m;
            if (found != null) return found;
        }
        return null;
    }

    internal bool Is(Delegate action) => _method == action.Method && ReferenceEquals(Target, action.Target);

    internal void Run(Node? sender)
    {
        if (_call is Action a) { a(); return; }
        var takes = _method.GetParameters();
        var values = new object?[takes.Length];
        for (int i = 0; i < values.Length; i++)
        {
            if (i < Arguments.Length) values[i] = Arguments[i];
            else if (takes[i].ParameterType == typeof(Node)) values[i] = sender;
            else if (sender != null && typeof(Component).IsAssignableFrom(takes[i].ParameterType))
                values[i] = sender.Components.FirstOrDefault(takes[i].ParameterType.IsInstanceOfType);
            else if (takes[i].ParameterType.IsValueType) values[i] = Activator.CreateInstance(takes[i].ParameterType);
        }
        _method.Invoke(Target, BindingFlags.DoNotWrapExceptions, null, values, null);
    }
}

/// <summary>An ordered list of handlers. It may change, and its owner may be destroyed, while it runs.</summary>
public sealed class UIHandlers
{
    private readonly List<UIHandler> _list = [];

    public int Count => _list.Count;
    public bool IsEmpty => _list.Count == 0;
    public IReadOnlyList<UIHandler> All => _list;

    /// <summary>A handler that is already there is not added again.</summary>
    public UIHandler Add(Action action)
    {
        foreach (var h in _list) if (h.Is(action)) return h;
        return Add(new UIHandler(action));
    }

    public UIHandler Add(UIHandler handler)
    {
        _list.Add(handler);
        return handler;
    }

    /// <summary>Replaces whatever was there.</summary>
    public UIHandler Set(Action action)
    {
        _list.Clear();
        return Add(action);
    }

    public bool Remove(Action action) => _list.RemoveAll(h => h.Is(action)) > 0;
    public bool Remove(UIHandler handler) => _list.Remove(handler);
    public bool Remove(string method) => _list.RemoveAll(h => h.Name == method) > 0;
    public UIHandler? Find(string method) => _list.Find(h => h.Name == method);
    public void Clear() => _list.Clear();

    /// <summary>Calls them in order; one that fails is logged and the others still run.</summary>
    public void Run(Node sender)
    {
        if (_list.Count == 0) return;
        foreach (var h in _list.ToArray()) sender.Stage.Guard(sender, () => h.Run(sender));
    }
}
