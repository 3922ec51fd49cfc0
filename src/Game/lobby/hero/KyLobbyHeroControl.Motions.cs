namespace Vandrix;

// The motions that a player chooses from the lounge's menu.
public sealed partial class KyLobbyHeroControl
{
    private const float MotionTransition = 0.1f;

    /// <summary>The cards whose moves they are, by their places in the deck that everybody has here.</summary>
    private readonly Dictionary<ELobbyMotion, int> m_dictMotionIdToSlotNo = new()
    {
        [ELobbyMotion.FrontAttack00] = 0,
        [ELobbyMotion.FrontAttack01] = 1,
        [ELobbyMotion.AreaAttack] = 2,
        [ELobbyMotion.LongAttack] = 3,
    };

    /// <summary>Colours the motion's effects.</summary>
    private EAttributeType m_currentSkillAttribute;

    /// <summary>The own hero's motion is told to the others, who call this with the same values. Unknown ones are left out.</summary>
    public void PlayLobbyMotion(ELobbyMotion aMotionId, EAttributeType aAttribute)
    {
        if (!Enum.IsDefined(aMotionId)) return;
        m_currentSkillAttribute = aAttribute;
        if (IsLocalPlayer) KyLobbyNetworkController.SendActionLobbyMotion(UserId, (int)aMotionId, (int)aAttribute);
        if (!m_dictMotionIdToSlotNo.TryGetValue(aMotionId, out int slot))
        {
            Taunt();
            return;
        }
        Cards.Play(slot);
        m_hero.ForceSkill((int)aMotionId, MotionTransition);
    }
}
