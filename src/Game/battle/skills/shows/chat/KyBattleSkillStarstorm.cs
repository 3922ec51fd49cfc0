namespace Vandrix;

/// <summary>Washing is blown over the enemy's home. One hero remarks on it whenever he plants his post soon after.</summary>
public sealed class KyBattleSkillStarstorm : Component
{
    public const string EFFECT_OBJECT_NAME = "fx_skill_jt00_starstorm";
    public const string RESPAWN_AREA_PATH_BLUE = "HideArea/RespawnArea1", RESPAWN_AREA_PATH_RED = "HideArea/RespawnArea2";
    public const int MAX_EFFECT_COUNT = 3, MAX_CHAT_COUNT = 5;
    public const float CHAT_SENDING_TIME = 30;

    private static int effectCount;
    private static List<TextColor> colorList = [];
    private static List<ChatLine> textList = [];

    private Random randomState = new(0);
    private KyHeroActionContinueGuard? targetHeroAction;
    private bool isChatSending;
    private float chatSendingTimer;

    /// <param name="skillParam">how far before the enemy's home</param>
    public void Setup(KyBattleHeroControl heroControl, ref KySkillParamGrowth.Parameter skillParam)
    {
        EGroupId enemy = heroControl.Hero.GroupId == (int)EGroupId.Blue ? EGroupId.Red : EGroupId.Blue;
        Transform? point = KyBattleController.GetRespawnPoint((int)enemy, 1);
        if (point != null && effectCount < MAX_EFFECT_COUNT)
            ShowWashing(heroControl, CalculatePosition(heroControl, point, skillParam.param1), point.Rotation);
        if (heroControl.Is(MASTER_HERO_ID.TK_JT00)) StartChatSending(heroControl);
    }

    public static Vector3 CalculatePosition(KyBattleHeroControl heroControl, Transform respawnPoint, float offset)
    {
        KyStage? stage = KyBattleController.LoadedStage;
        string path = heroControl.Hero.GroupId == (int)EGroupId.Blue ? RESPAWN_AREA_PATH_RED : RESPAWN_AREA_PATH_BLUE;
        Transform? area = stage != null ? stage.Transform.Find(path) : null;
        if (area == null || !area.SceneObject.TryGetComponent(out BoxCollider? box)) return Vector3.Zero;
        float depth = Vector3.Dot(Vector3.Abs(area.InverseTransformDirection(respawnPoint.Forward)), box.Size);
        return area.Position + respawnPoint.Forward * (depth / 2 + offset);
    }

    public void StartChatSending(KyBattleHeroControl heroControl)
    {
        targetHeroAction ??= heroControl.HeroActions?.OfType<KyHeroActionContinueGuard>().LastOrDefault();
        if (targetHeroAction is null) return;
        if (!isChatSending) targetHeroAction.onStart += SendChatMessage;
        SetRandomSeed(ShowFx.SeedOf(heroControl));
        isChatSending = true;
        chatSendingTimer = 0;
    }

    public void StopChatSending()
    {
        if (isChatSending) targetHeroAction!.onStart -= SendChatMessage;
        isChatSending = false;
    }

    public void SendChatMessage()
    {
        if (textList.Count == 0 || colorList.Count == 0 || KyBattleController.GetRemarkChatMessageCount() >= MAX_CHAT_COUNT) return;
        textList[RandomRange(0, textList.Count)].Post(colorList, isLongSentence: false);
    }

    public void SetRandomSeed(int seed) => randomState = new Random(seed);
    public int RandomRange(int min, int max) => randomState.Next(min, max);

    protected override void FrameStep()
    {
        if (!isChatSending) return;
        chatSendingTimer += KyGameTimer.Game.deltaTime;
        if (chatSendingTimer > CHAT_SENDING_TIME) StopChatSending();
    }

    protected override void DestructionStep() => (effectCount, colorList, textList) = (0, [], []);

    private static void ShowWashing(KyBattleHeroControl hero, Vector3 place, Quaternion rotation)
    {
        SceneObject? washing = SkillFx.At(place, rotation, EFFECT_OBJECT_NAME);
        if (washing == null) return;
        effectCount++;
        if (washing.TryGetComponent(out KyDestroyTimer? timer)) timer.OnEnd += static () => effectCount = Math.Max(0, effectCount - 1);
        if (washing.TryGetComponent(out KyBattleSkillStarstormChatData? lines)) (colorList, textList) = (lines.ColorList, lines.TextList);
        if (hero.IsLocalPlayer) hero.Hero.SetRotation(Maths.LookRotation((place - hero.Transform.Position) with { Y = 0 }));
    }
}
