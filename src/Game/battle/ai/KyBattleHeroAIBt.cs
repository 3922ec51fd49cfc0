/*
 * Attaches a behaviour tree to a hero and decides in each frame whether it may act. Load starts
 * the coroutine StateLoad, which adds the tree, loads its asset, fills its variables and sets
 * IsReady last. From then on onUpdate switches the tree by the state of the battle and the three
 * control flags, and passes the hero's target on to its control. The tree's tasks reach the hero
 * through the blackboard that StateLoad creates and DestructionStep clears.
 */
using System.Collections;

namespace Vandrix;

/// <summary>Lets a behaviour tree play a hero: for computer players, auto-play and players who have dropped out.</summary>
public sealed class KyBattleHeroAIBt : KyBattleObjectAI
{
    private const string LinkVariable = "BattleAiParamLink", GroupVariable = "GroupId", ErrandVariable = "Errand";
    private const int LowestLevel = 1, HighestLevel = 4;

    private KyBattleHeroControl heroControl = null!;
    private BehaviorTree? behaviorTree;
    private BtVarBattleAiParam? m_btVarBattleAiParam;

    public bool IsEnableAI { get; set; }

    /// <summary>A script steers the hero; the tree is held off.</summary>
    public bool IsScriptControllableAI { get; set; }

    /// <summary>An effect has taken the hero out of its player's hands; the tree is held off.</summary>
    public bool IsNonControllableAI { get; set; }

    /// <summary>
    /// Promises that the tree exists and its variables are filled; onUpdate and Errand dereference
    /// the tree only on that ground.
    /// </summary>
    public bool IsReady { get; set; }

    public AiErrand Errand
    {
        get;
        set
        {
            // An errand given before the tree is ready is kept here, and StateLoad writes it into
            // the tree.
            field = value;
            if (IsReady) behaviorTree!.SetVariableValue(ErrandVariable, (int)value);
        }
    }

    /// <param name="aResourceName">empty for the hero's own tree</param>
    public void Load(string? aResourceName, bool aIsEnableAi, EGroupId aGroupId, int aAiLevel)
    {
        if (IsReady) return;
        IsEnableAI = aIsEnableAi;
        StartRoutine(StateLoad(string.IsNullOrEmpty(aResourceName) ? _getBtFileName() : aResourceName, aGroupId, aAiLevel));
    }

    public void SetBehaviorTreeEnabled(bool value)
    {
        // Null until StateLoad has added the component.
        if (behaviorTree == null) return;
        behaviorTree.Enabled = value;
        if (value) behaviorTree.EnableBehavior();
        else behaviorTree.DisableBehavior();
    }

    public void SetGroupId(EGroupId aGroupId)
    {
        if (behaviorTree != null) behaviorTree.SetVariableValue(GroupVariable, (int)aGroupId);
    }

    protected override void onAwake() => heroControl = GetComponent<KyBattleHeroControl>()!;

    protected override void onStart()
    {
        if (KyBattleDebugAi.IsDefaultEnableAiMyself) KyBattlePlayerManager.SetIsEnableBattleHeroAiMyself(true);
    }

    protected override void onUpdate()
    {
        if (!IsReady) return;
        bool isInBattle = KyBattleUtility.IsBattleRunning() && !KyBattleController.IsGameAbandoned && heroControl.Hero.Hp > 0;
        // One raised flag is enough to stop the tree, yet it does not unload it: once the flag
        // falls, the next update starts it again.
        bool isDriving = isInBattle && IsEnableAI && !IsScriptControllableAI && !IsNonControllableAI;
        // Acts only on a change, so that EnableBehavior is not called anew in each frame.
        if (isDriving != behaviorTree!.Enabled)
        {
            SetBehaviorTreeEnabled(isDriving);
            // Stops the hero when the battle is over for it. When only a flag took the tree off,
            // the target is left to whoever steers now.
            if (!isInBattle) SteerTo(null, isDash: false);
        }
        // SetTarget takes a position as well as an object, so it is repeated in each frame to
        // follow a target that moves.
        if (isDriving) SteerTo(heroControl.TargetObj, heroControl.IsInputDash);
    }

    protected override void DestructionStep()
    {
        m_btVarBattleAiParam?.Clear();
        m_btVarBattleAiParam = null;
        if (behaviorTree == null) return;
        // Empties the tree's link first, so that a task which still runs finds no valid blackboard
        // and fails.
        behaviorTree.SetVariableValue<BtVarBattleAiParam>(LinkVariable, null);
        Destroy(behaviorTree);
    }

    /// <summary>
    /// A record whose file is "x01" gives "bt_x01_cpt"; StateLoad puts the folder in front.
    /// </summary>
    private string _getBtFileName() => $"bt_{heroControl.BattlePlayer.m_battleHeroReal.HeroRecordLink!.file}_cpt";

    /// <summary>No task runs before the battle lets it: one might spend a card of a hero whom a person plays.</summary>
    private IEnumerator StateLoad(string name, EGroupId group, int level)
    {
        m_btVarBattleAiParam = new BtVarBattleAiParam { BattleHeroControlLink = heroControl };
        behaviorTree = heroControl.SceneObject.AddComponent<BehaviorTree>();
        // Set before anything is loaded, so that the tree does not start by itself ahead of its
        // variables.
        behaviorTree.StartWhenEnabled = false;
        SetBehaviorTreeEnabled(false);
        // A test tree takes precedence: if it leaves the component initialized, the named asset is
        // not loaded at all.
        behaviorTree.External = KyBattleDebugAi.TestBt;
        if (behaviorTree.IsInitialized) yield return null;
        else yield return LoadTree("Battle/AI/" + name);
        // After a failed load IsReady stays false, so onUpdate never drives this hero.
        if (!behaviorTree.IsInitialized) yield break;

        behaviorTree.SetVariableValue(LinkVariable, m_btVarBattleAiParam);
        behaviorTree.SetVariableValue("RandomSeed", Randoms.Range(0, 1000));
        // Keeps the level within 1 to 4: 0 becomes 1, and 7 becomes 4.
        behaviorTree.SetVariableValue("I_AI_LEVEL", Math.Clamp(level, LowestLevel, HighestLevel));
        behaviorTree.SetVariableValue(ErrandVariable, (int)Errand);
        SetGroupId(group);
        SteerTo(null, isDash: false);
        // Must come last, since the next onUpdate may already enable the tree and its tasks read
        // the variables above.
        IsReady = true;
    }

    private IEnumerator LoadTree(string path)
    {
        bool isAnswered = false;
        // Marks the answer even when there is no tree; otherwise the loop below would wait for
        // ever.
        void Take(ExternalBehavior? tree)
        {
            behaviorTree!.External = tree;
            isAnswered = true;
            if (tree == null) Log.Warning($"There is no behaviour tree \"{path}\": the computer cannot play this hero.");
        }

        // An error takes the same path as a missing asset. If the answer comes at once, the loop
        // ends without waiting a frame.
        YbAssetBundleLoaderEx.LoadAssetAsObservable<ExternalBehavior>(path, true).Subscribe(Take, _ => Take(null)).BindTo(this);
        while (!isAnswered) yield return null;
    }

    private void SteerTo(KyBattleObject? target, bool isDash)
    {
        // Without a target the hero's own position is the goal, so it stands still.
        Transform place = target == null ? heroControl.Hero.Transform : target.Transform;
        heroControl.SetTarget(place.Position, target, isDash, false);
    }
}
