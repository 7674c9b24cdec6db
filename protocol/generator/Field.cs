using Microsoft.CodeAnalysis.CSharp.Syntax;

namespace Protocol.Gen;

enum Shape { One, List, Array }

/// <summary>One field of a message as its declaration states it; the syntax alone tells everything.</summary>
sealed class Field
{
    static readonly Dictionary<string, int> Widths = new()
    {
        ["int"] = 4, ["uint"] = 4, ["float"] = 4, ["long"] = 8, ["ulong"] = 8,
    };

    public string Name = "", Type = "", Size = "";
    public Shape Shape;

    public bool IsText => Type == "string";
    public bool IsNumber => Widths.ContainsKey(Type);
    public bool IsPlain => IsNumber && Shape == Shape.One;
    public int Width => Widths[Type];

    /// <summary>The bytes of an empty element, as an expression: all of them are zero.</summary>
    public string ElementLeast => IsText ? "2" : IsNumber ? Width.ToString() : Type + ".Least";

    public string Least => Shape switch
    {
        Shape.List => "2",
        Shape.Array => $"{Size} * {ElementLeast}",
        _ => ElementLeast,
    };

    public static IEnumerable<Field> Of(ClassDeclarationSyntax type) =>
        from declaration in type.Members.OfType<FieldDeclarationSyntax>()
        from variable in declaration.Declaration.Variables
        select Of(declaration.Declaration.Type, variable);

    static Field Of(TypeSyntax type, VariableDeclaratorSyntax variable)
    {
        var field = new Field { Name = variable.Identifier.Text };
        type = Present(type);
        if (type is ArrayTypeSyntax array)
        {
            field.Shape = Shape.Array;
            field.Size = variable.Initializer?.Value is ArrayCreationExpressionSyntax made
                ? made.Type.RankSpecifiers[0].Sizes[0].ToString() : "";
            type = Present(array.ElementType);
        }
        else if (type is GenericNameSyntax { Identifier.Text: "List" } list)
        {
            field.Shape = Shape.List;
            type = Present(list.TypeArgumentList.Arguments[0]);
        }
        field.Type = type.ToString();
        return field;
    }

    static TypeSyntax Present(TypeSyntax type) => type is NullableTypeSyntax nullable ? nullable.ElementType : type;

    /// <summary>What is wrong with the declaration, or null.</summary>
    public string? Fault =>
        Shape == Shape.Array && Size.Length == 0 ? "an array needs its size: = new int[5]"
        : Shape == Shape.Array && IsText ? "an array holds numbers or records"
        : !IsText && !IsNumber && !Type.EndsWith("_INFO") ? $"{Type} does not travel"
        : null;
}
