namespace Tavrin;

public sealed class Scene_title : SceneBase
{
    protected override void OnStart() => CallRepeatedly(Network.instance.TryConnect, 0, 3);
}
