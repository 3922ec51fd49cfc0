namespace Main.Community;

/// <summary>The player's own profile.</summary>
public sealed class SNSMyProfileView : Component
{
    public void UpdateView() => throw new NotSupportedException();
}
