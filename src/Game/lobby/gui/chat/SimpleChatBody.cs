namespace Vandrix;

/// <summary>What a row of the short log shows of a line.</summary>
[TemplateRecord]
public sealed class SimpleChatBody
{
    public SceneObject root = null!;
    public Image icon = null!;
    public TextLabel name = null!, message = null!;
}
