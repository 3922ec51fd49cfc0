namespace Vandrix;

/// <summary>Puts a widget into its first pose when it starts.</summary>
public sealed class KyTweenTargetBehaviour : YbComponent
{
    public KyTweenTarget m_twTarget = new();

    protected override void _onStart() => m_twTarget.Initialize(false);
}
