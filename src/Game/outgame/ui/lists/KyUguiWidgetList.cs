namespace Vandrix;

/// <summary>The parts of a widget.</summary>
[TemplateRecord]
public sealed class KyUguiWidgetList : YbDisposable
{
    public Image?[] TargetImageList = [];
    public TextLabel?[] TargetTextList = [];
    public Button?[] TargetButtonList = [];

    protected override void _onDisposeManaged()
    {
        base._onDisposeManaged();
        Array.Clear(TargetImageList);
        Array.Clear(TargetTextList);
        Array.Clear(TargetButtonList);
    }
}
