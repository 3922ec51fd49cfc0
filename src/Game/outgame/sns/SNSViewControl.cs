namespace Main.Sns;

/// <summary>Knows the screens of the home.</summary>
public sealed class SNSViewControl : Component
{
    public void BeforeInit() { }
    public void Init() { }
}
