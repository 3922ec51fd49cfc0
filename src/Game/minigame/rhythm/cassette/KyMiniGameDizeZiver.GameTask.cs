using System.Reactive;
using System.Reactive.Disposables;
using minigame.dizeZiver;

namespace Vandrix;

public sealed partial class KyMiniGameDizeZiver
{
    /// <summary>A song, from the loading to the player's look at the result.</summary>
    [TemplateRecord]
    public sealed class GameTask : Task
    {
        public enum GameState { Loading, Ready, Playing, Result, Finish }

        private const string HomeMusic = "bgm_main01";

        public SceneObject m_root = null!;
        public KyMiniGameDizeZiverChartManager m_chartManager = null!;

        /// <summary>Seconds that a song lets the player wait at least, and the result as well.</summary>
        public float m_waitForPlaying = 2, m_waitForEnding = 2;
        private readonly SerialDisposable m_loading = new();
        private GameState m_gameState;

        /// <summary>Seconds since the start, and those at which the present wait began.</summary>
        private float m_timer, m_cue;
        private bool m_suspended;

        public GameState State => m_gameState;

        public override IObservable<Unit> BeforeInitializeObservable() => m_chartManager.LoadCharacterResources();

        public override void init()
        {
            m_root.SetActive(true);
            OnInit();
        }

        public override void Update()
        {
            Step(m_gameState);
            m_timer += Time.FixedStep;
        }

        public override void end()
        {
            m_loading.Disposable = null;
            m_chartManager.StopMusic();
            PlayHomeMusic();
            m_root.SetActive(false);
        }

        /// <summary>Nobody knows whether the console is ever shown again.</summary>
        public override void OnDisable()
        {
            m_loading.Disposable = null;
            m_chartManager.StoreScore();
            m_chartManager.StopMusic();
            PlayHomeMusic();
            m_suspended = true;
        }

        /// <summary>A song cannot go on in its middle, so it is over.</summary>
        public override void OnEnable()
        {
            if (!m_suspended) return;
            SkipFinish();
            GameClear = false;
            m_suspended = false;
        }

        public override void OnDestroy()
        {
            m_loading.Disposable = null;
            if (m_gameState > GameState.Loading) PlayHomeMusic();
        }

        /// <summary>Music that has begun meanwhile, such as that of a battle, goes on.</summary>
        private static void PlayHomeMusic()
        {
            if (!KyAudioManager.HasBgm) KyAudioManager.PlayBgm(HomeMusic);
        }

        private void OnInit()
        {
            m_timer = m_cue = 0;
            m_suspended = true;
            m_chartManager.Initialize(this);
            m_gameState = GameState.Loading;
            m_loading.Disposable = m_chartManager.LoadChartAsObservable(SelectMusicId, SelectDifficult).Subscribe(_ =>
            {
                FadeInAllBlack();
                m_gameState = GameState.Ready;
                KyAudioManager.StopBgm();
            }, error =>
            {
                Log.Warning($"The song cannot be played: {error.Message}");
                ChangeState(STATE.TITLE);
            });
        }

        private void Step(GameState state)
        {
            switch (state)
            {
                case GameState.Loading:
                    m_chartManager.OnLoading();
                    m_cue = m_timer;
                    break;
                case GameState.Ready when IsFadeComplete():
                    m_chartManager.OnReady();
                    if (m_timer - m_cue >= m_waitForPlaying) m_gameState = GameState.Playing;
                    break;
                case GameState.Playing:
                    m_chartManager.OnPlaying();
                    if (!m_chartManager.FinishedChart) break;
                    m_gameState = GameState.Result;
                    m_cue = m_timer;
                    break;
                case GameState.Result:
                    m_chartManager.OnResult();
                    if (!IsTrigOnA || m_timer - m_cue < m_waitForEnding) break;
                    FadeOutAllBlack();
                    GameClear = m_chartManager.Cleared;
                    m_gameState = GameState.Finish;
                    break;
                case GameState.Finish when IsFadeComplete():
                    m_chartManager.OnFinish();
                    ChangeState(STATE.ENDING);
                    break;
            }
        }

        /// <summary>Each step that is left runs once.</summary>
        private void SkipFinish()
        {
            // A chart that comes now is of no use any more.
            m_loading.Disposable = null;
            for (GameState state = m_gameState; state < GameState.Finish; state++)
            {
                Step(state);
                m_gameState = state + 1;
            }
            m_chartManager.StopMusic();
        }
    }
}
