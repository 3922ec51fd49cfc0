namespace Main.Windows;

/// <summary>Tells how many users the player may follow from now on.</summary>
public sealed class FollowLimitUp : BaseWindow<int>;
