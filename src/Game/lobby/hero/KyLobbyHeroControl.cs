using battle;

namespace Vandrix;

/// <summary>
/// Moves a hero in the lounge, where nobody is hurt: body, walk and companions are those of a battle, without its cards and its damage.
/// </summary>
public sealed partial class KyLobbyHeroControl : KyBattleHeroControl
{
    /// <summary>Its actions and companions are there: it may be told what to do.</summary>
    public bool IsInitialized { get; private set; }

    /// <summary>Carried by a jet here, or at home.</summary>
    public bool IsMoveJetLocal { get; set; }

    /// <inheritdoc cref="IsMoveJetLocal"/>
    public bool IsMoveJetRemote { get; set; }

    /// <summary>Whether this is the hero that the player has now.</summary>
    public bool IsOf(common.LobbyPlayer player) =>
        BattlePlayer is KyLobbyPlayer { LobbyPlayerLink: { } seen } && seen.heroId == player.heroId && seen.costumeNo == player.costumeNo;

    /// <summary>The marks on the ground show no reach: there is nobody to strike.</summary>
    public override void InitializeBeforeSetPlayer(SceneObject? commonContainerPrefab, int heroId, int costumeNo)
    {
        base.InitializeBeforeSetPlayer(commonContainerPrefab, heroId, costumeNo);
        if (m_targetUi == null) return;
        m_targetUi.SetTarget(null, 0, TargetPointer.TargetType.Normal);
        m_targetUi.EnableSearchAreaUI(false);
    }

    public override void Initialize()
    {
        base.Initialize();
        IsInitialized = true;
    }

    /// <summary>The player leaves, and all that belongs to the hero goes along.</summary>
    public void Dispose()
    {
        foreach (KyHeroAction action in HeroActions ?? [])
        {
            action.Cancel();
            action.Dispose();
        }
        foreach (int id in Numbers.Newest)
        {
            KyBattleSkillRange? placed = KyBattleController.GetSkillRangeObject(id);
            if (placed != null) Destroy(placed.SceneObject);
        }
        if (VarideControl != null) VarideControl.Dispose();
        SceneObject.SetActive(false);               // its parts ask for the player, who is gone before this frame ends
        Destroy(SceneObject);
    }

    public override bool SkillAttack(int aSlotNo, float remoteRandomValue = 0, bool ignoreSilent = false) => false;

    protected override void PauseStep(bool isPaused) => KyBattleController.CancelInput();

    protected override void ActionSkillAttack(float dt) { }
    protected override void UpdateTargetUI() { }
}
