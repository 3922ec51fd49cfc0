namespace Vandrix;

/// <summary>Never fills: there are no special skills in the lounge.</summary>
public sealed class KyLobbyPlayerSkillGauge : KyBattlePlayerSkillGauge
{
    public override void AddGauge(float aAdd) { }
}
