/*
 * Owns the four tasks of the game and passes the engine's callbacks to the one that m_state names.
 * CreationStep lists the tasks and watches m_state; each new value goes through Change, which ends
 * the old task and starts the new one. BeforeDisPlay loads the shared resources first and lets the
 * tasks prepare themselves afterwards.
 */
using System.Reactive;
using System.Reactive.Linq;

namespace Vandrix;

/// <summary>The rhythm game: a song is chosen, played with two buttons, and followed by a little scene.</summary>
public sealed partial class KyMiniGameDizeZiver : KyMiniGameBase
{
    public const string MINIGAME_DIZEZIVER_PATH = "MiniGame/DizeZiver/", DIZEZIVER_HERO_PATH = "Hero_pack/";
    public const string DIZEZIVER_MUSIC_PATH = MINIGAME_DIZEZIVER_PATH + "Music_pack/";

    public enum STATE { INIT, TITLE, GAME, ENDING }

    /// <summary>The text for a difficulty's name.</summary>
    [TemplateRecord]
    public sealed class DifficultItem
    {
        public string id = "", txtKey = "";
    }

    /// <summary>Seconds of every fade of the whole screen.</summary>
    public float m_defaultFadeTime = 0.5f;
    public KyMiniGameLoveVandrixFade m_allFade = null!;
    public KyMiniGameDizeZiverResourcesCache m_ResourcesCache = null!;
    public List<DifficultItem> m_difficultNameMap = [];

    public InitTask m_init = new();
    public TitleTask m_title = new();
    public GameTask m_game = new();
    public EndingTask m_ending = new();

    private readonly ReactiveProperty<STATE> m_state = new(STATE.INIT);
    private List<Task> m_taskList = [];
    private int m_selectMusicId;
    private string m_selectDifficult = "";

    /// <summary>The last song went well enough.</summary>
    private bool m_gameClear = true;

    public STATE CurrentState => m_state.Value;

    public override void onEnable() => GetCurrentTask()?.OnEnable();
    public override void onDisable() => GetCurrentTask()?.OnDisable();
    public override void onFixedUpdate(float dt) => GetCurrentTask()?.Update();

    /// <summary>
    /// Defer puts off reading m_taskList and building the tasks' streams until the resources have
    /// been loaded.
    /// </summary>
    public override IObservable<Unit> BeforeDisPlay() => m_ResourcesCache.LoadResourcesObservable()
        .IgnoreElements()
        .Concat(Observable.Defer(() => Streams.WhenAll(m_taskList.Select(static task => task.BeforeInitializeObservable())).AsUnit()));

    /// <summary>
    /// Null until CreationStep has filled the list, which is why the callers use a null check.
    /// </summary>
    public Task? GetCurrentTask()
    {
        int index = (int)m_state.Value;
        return index >= 0 && index < m_taskList.Count ? m_taskList[index] : null;
    }

    protected override void CreationStep()
    {
        // The order must match STATE, whose values serve as indexes: GAME is 2 and m_game is the
        // third entry.
        m_taskList = [m_init, m_title, m_game, m_ending];
        foreach (Task task in m_taskList) task.parent = this;
        // The property sends its present value on subscribing. As last already equals it, that
        // first call changes no task.
        STATE last = m_state.Value;
        m_state.Subscribe(next =>
        {
            if (next == last) return;
            STATE before = last;
            last = next;
            Change(m_taskList[(int)before], m_taskList[(int)next]);
        }).BindTo(this);
    }

    protected override void DestructionStep() => GetCurrentTask()?.OnDestroy();

    private static void Change(Task from, Task to)
    {
        // m_isInit pairs the calls: end runs only after a finished init, and init does not run
        // again until end has cleared the flag.
        if (from.m_isInit)
        {
            from.end();
            from.m_isInit = false;
        }
        if (to.m_isInit) return;
        to.init();
        to.m_isInit = true;
    }
}
