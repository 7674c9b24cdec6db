/*
 * Searches the server's assembly by reflection for methods shaped like a handler, with a message
 * or event first and a Turn second, and fails with their names when one is not both public and
 * static.
 */
using System.Reflection;
using Server;

namespace Tests.ServerSide;

public class HandlerTests
{
    [Fact]
    public void No_handler_is_overlooked()
    {
        // Names beginning with '<' belong to lambdas and local functions and are passed over. A
        // method that takes IEvent itself, and not a particular event, is not counted as a handler
        // either.
        var overlooked = from type in typeof(Turn).Assembly.GetTypes()
                         from method in type.GetMethods(BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Static | BindingFlags.Instance)
                         where !(method.IsPublic && method.IsStatic) && method.Name[0] != '<'
                         let takes = method.GetParameters().Select(static one => one.ParameterType).ToArray()
                         where takes.Length == 2 && takes[1] == typeof(Turn) && takes[0] != typeof(IEvent)
                             && (takes[0].IsAssignableTo(typeof(IEvent)) || takes[0].IsSubclassOf(typeof(IProtocol)))
                         select $"{type.Name}.{method.Name}({takes[0].Name}, Turn)";
        string found = string.Join(", ", overlooked);
        Assert.True(found.Length == 0, $"""
            The server never calls {found}: a handler is public and static.
            What only helps a handler takes something else than its message or event.
            """);
    }
}
