namespace Vandrix;

/// <summary>Names the two sticks, or their keys, among the hints on the table.</summary>
public sealed class TableKeys : Component
{
    public TextLabel m_walk = null!, m_turn = null!;

    protected override void FrameStep()
    {
        m_walk.Text = Bindings.StickName;
        m_turn.Text = Bindings.TurnName;
    }
}
