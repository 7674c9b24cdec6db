/*
 * Keeps the value given to SetValue and writes it both then and in OnStart, so a value that comes
 * before the label is found still appears.
 */
namespace Tavrin;

/// <summary>One value of the castle pop-up.</summary>
public sealed class BoxCastleProfileItem : Component
{
    string? mValue;
    UILabel? mLblValue;

    protected override void OnWake() => mLblValue = Common.FindTransform(Node, "lblValue")?.Get<UILabel>();
    protected override void OnStart() => Show();

    public void SetValue(string value)
    {
        mValue = value;
        Show();
    }

    void Show()
    {
        if (mValue != null) mLblValue?.Text = mValue;
    }
}
