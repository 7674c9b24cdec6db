namespace Tavrin;

/// <summary>Puts the scene of the world map together.</summary>
public static class FieldScene
{
    public static void Build(Stage stage) => stage.Templates.Create("Field");
}
