namespace Tavrin;

/// <summary>The side bar of running tasks and marches.</summary>
public sealed class Panel_Task : Singleton<Panel_Task>;
