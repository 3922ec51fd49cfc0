/*
 * Records what heroes and cards do in a match, frame by frame, and adds it to a text file as
 * comma-separated rows. Watch must be called after each frame and Write once at the end; List
 * reads the file back and prints the means. Each Seat follows one player and holds a CardUses for
 * each slot, which credits a card with what its player does shortly after using it. The order of
 * the values in Seat.Write has to match the column names in List.
 */
using System.Globalization;
using System.Numerics;
using battle;
using Game.Tests;

namespace Game.Bench;

/// <summary>What each hero and each card did in a match, as rows of a file that may hold the rows of earlier matches.</summary>
internal sealed class MatchTally
{
    /// <summary>In frames: what its player does in this time counts as a card's effect.</summary>
    private const int Effect = 5 * 30;

    /// <summary>
    /// A living hero that moves less than this between two frames has stayed where it was.
    /// </summary>
    private const float Stride = 0.02f;

    private readonly string _file;
    private readonly ComputerMatch _match;
    private readonly Seat[] _seats;
    private int _frame;

    public MatchTally(string file, ComputerMatch match, BattleStage stage)
    {
        _file = file;
        _match = match;
        _seats = [.. stage.Heroes.Select(static hero => new Seat(hero))];
    }

    /// <summary>After every frame.</summary>
    public void Watch()
    {
        _frame++;
        // All seats are brought up to this frame first, because NoteEffectsOn reads from the other
        // seat whether it has just fallen.
        foreach (Seat seat in _seats) seat.Watch(_frame);
        // Each pair is looked at in both directions, and each seat with itself too, since a card
        // can work on its own player.
        foreach (Seat seat in _seats)
            foreach (Seat other in _seats) other.NoteEffectsOn(seat);
    }

    /// <summary>Adds the match to the file.</summary>
    public void Write(int seed)
    {
        using StreamWriter rows = File.AppendText(_file);
        foreach (Seat seat in _seats)
        {
            (int own, int other) = seat.IsBlue ? (_match.BlueLands, _match.RedLands) : (_match.RedLands, _match.BlueLands);
            // A draw counts as half a victory, so the mean of this column is the share of wins.
            seat.Write(rows, seed, own > other ? 1 : own < other ? 0 : 0.5);
        }
    }

    /// <summary>Lists the heroes and the cards of all matches in the file, those that win most first.</summary>
    public static void List(string file)
    {
        string[][] rows = [.. File.ReadLines(file).Select(static line => line.Split(','))];
        // The first name belongs to field 3 of a row, after kind, name and seed. A new value in
        // Write needs its name here at the same place.
        List("hero", rows, "wins kills deaths captures damage taken healed cards specials actions full_s fills_s idle_s", "0.0");
        List("card", rows, "wins uses damage healed held_s lasting_s kills", "0.00");
    }

    private static void List(string kind, string[][] rows, string columns, string format)
    {
        Console.WriteLine($"{kind} matches {columns}");
        // Sorted by the mean of field 3. Matches counts rows, so a card that two players hold in
        // one match counts twice.
        foreach (IGrouping<string, string[]> of in rows.Where(row => row[0] == kind)
            .GroupBy(static row => row[1]).OrderByDescending(static rows => rows.Average(static row => Number(row[3]))))
        {
            IEnumerable<string> means = Enumerable.Range(3, columns.Split(' ').Length)
                .Select(column => of.Average(row => Number(row[column])).ToString(column == 3 ? "0.00" : format,
                    CultureInfo.InvariantCulture));
            Console.WriteLine($"{of.Key} {of.Count()} {string.Join(' ', means)}");
        }
    }

    /// <summary>
    /// The same culture as in Put: a decimal comma would be taken for the end of a field.
    /// </summary>
    private static double Number(string text) => double.Parse(text, CultureInfo.InvariantCulture);

    /// <summary>One player in the match.</summary>
    private sealed class Seat(KyBattleHeroControl control)
    {
        private readonly CardUses[] _cards = [.. Enumerable.Range(0, 4).Select(static _ => new CardUses())];
        private Vector3 _place = control.Transform.Position;
        private float _gauge;
        private int _full, _fills, _idle, _actions;
        private bool _isActing;
        /// <summary>
        /// False at first, so that a hero is not seen to fall in the first frame.
        /// </summary>
        private bool _isAlive, _hasJustFallen;

        public bool IsBlue => Body.GroupId == (int)EGroupId.Blue;
        private KyBattleHeroControl Control => control;
        private KyBattlePlayer Player => control.BattlePlayer;

        /// <summary>It lives, and cannot do what its player wants.</summary>
        private bool IsHeld => Body.Hp > 0 && (Body.IsMidDamage() || Body.IsLargeDamage() || Body.IsUpperDamage()
            || Body.IsStan() || Body.IsFreezeDebuff(false) || Body.IsSilentDebuff
            || Body.HasBuffDebuffByEffectId(MASTER_CARD_ID.SKILL_MOVE_INVALID_DEBUFF));
        private KyBattleHero Body => control.Hero;
        private KyBattlePlayerScore Score => Player.m_battlePlayerScore;

        public void Watch(int frame)
        {
            for (int slot = 0; slot < _cards.Length; slot++)
                if (Player.GetCardReal(slot)?.BattleCardSystem is { } system) _cards[slot].Watch(frame, system.m_useCount, Score);
            float gauge = Player.m_battlePlayerSkillGauge.CurrentValue;
            Vector3 place = control.Transform.Position;
            // Frames of a fallen hero count as neither full, filling nor idle.
            if (control.Hero.Hp > 0)
            {
                // Counts frames, not fillings: thirty frames in which the gauge rises become 1.0
                // in fills_s.
                if (Player.IsSkillGagueMax()) _full++;
                else if (gauge > _gauge) _fills++;
                bool isBusy = control.Hero.IsAnyAttacking() || control.Hero.IsHeroAction() || control.IsInCapturing;
                // Idle means three things at once: no attack, special or capture, a gauge that
                // does not rise, and hardly a step.
                if (!isBusy && gauge <= _gauge && Vector3.Distance(place, _place) < Stride) _idle++;
            }
            KyBattleHero hero = control.Hero;
            bool isActing = hero.IsHeroActionStart() || hero.IsHeroAction() || hero.IsHeroActionAfter() || hero.IsDashAttacking()
                || hero.IsDashSkillJumping();
            // Only the change from not acting to acting counts, so that start, action and
            // aftermath are one special.
            if (isActing && !_isActing) _actions++;
            _isActing = isActing;
            _gauge = gauge;
            _place = place;
            // Needs _isAlive from the frame before, so it must come before the next line; it is
            // true for a single frame of each fall.
            _hasJustFallen = _isAlive && hero.Hp < 1;
            _isAlive = hero.Hp > 0;
        }

        /// <summary>What this player's cards do to a hero in this frame, for as long as it lasts.</summary>
        public void NoteEffectsOn(Seat other)
        {
            // The card of the last blow if this player's hero dealt it to one that fell in this
            // frame, and otherwise 0 for none.
            int fatalCard = other != this
                && other._hasJustFallen
                && other.Control.Blows.GetLastDamage().atk_param is var blow
                && blow.owner == control.Hero
                ? blow.card_id
                : 0;
            // An opponent that cannot act, and that this player has lately hurt; who caused the
            // state itself is not known here.
            bool isStruck = other.IsBlue != IsBlue && other.IsHeld && other.Player.WasLatelyHurtBy(control.UserId);
            for (int slot = 0; slot < _cards.Length; slot++)
            {
                if (Player.GetCardReal(slot) is not { } card) continue;
                // An active effect on the other hero that comes from this player and from this
                // very card. Team mates count as well.
                bool lasts = other.Control.Hero.GetBuffDebuffList().Exists(entry => entry is { IsEnable: true, ParamLink: { } skill }
                    && entry.UserId == control.UserId && entry.sourceType == ESkillSourceType.Card && skill.DataId == card.Id);
                CardUses uses = _cards[slot];
                // Counted for each hero: an effect on three heroes for 30 frames makes 90, which
                // is 3 s.
                if (lasts) uses.Lasting++;
                // Being struck is not enough: the card must still have an effect on that hero or
                // have been used shortly before.
                if (isStruck && (lasts || uses.IsFresh)) uses.Held++;
                if (fatalCard == card.Id) uses.Kills++;
            }
        }

        public void Write(StreamWriter rows, int seed, double won)
        {
            common.BattleScore score = Score.ToBattleScoreStructure();
            Put(rows, "hero", control.HeroReal.HeroRecordLink!.file, seed, won, score.killCount, score.deathCount, score.captureCount,
                score.sentDamage, score.receivedDamage, score.heal, score.cardSkillCount, score.specialSkillCount,
                _actions, _full / 30.0, _fills / 30.0, _idle / 30.0);
            for (int slot = 0; slot < _cards.Length; slot++)
            {
                if (Player.GetCardReal(slot) is not { } card) continue;
                CardUses uses = _cards[slot];
                // A card that was never used divides by 1, so its row holds zeros and not NaN.
                double each = Math.Max(1, uses.Count);
                // Frames become seconds for each use: 90 held frames in 2 uses give 1.5. The first
                // three characters of the file name are cut off unchecked.
                Put(rows, "card", card.MdCardRecordLink!.file["cd_".Length..], seed, won, uses.Count, uses.Damage / each, uses.Healed / each,
                    uses.Held / each / 30, uses.Lasting / each / 30, uses.Kills / each);
            }
        }

        /// <summary>
        /// Nothing is quoted, so a name must not hold a comma. Values are rounded to two decimals.
        /// </summary>
        private static void Put(StreamWriter rows, string kind, string name, int seed, params double[] values) =>
            rows.WriteLine($"{kind},{name},{seed},{string.Join(',', values.Select(static value => value.ToString("0.##", CultureInfo.InvariantCulture)))}");
    }

    /// <summary>
    /// Credits a card with all that its player deals and heals in the window after a use, whatever
    /// the cause. Windows of different cards may overlap, and then the same damage counts for each
    /// of them.
    /// </summary>
    private sealed class CardUses
    {
        private int _until, _damageBefore, _healedBefore;

        public int Count { get; private set; }
        public int Damage { get; private set; }
        public int Healed { get; private set; }

        /// <summary>Frames in which enemies were held up, or anybody had a lasting effect of the card.</summary>
        public int Held { get; set; }

        /// <inheritdoc cref="Held"/>
        public int Lasting { get; set; }
        public int Kills { get; set; }
        /// <summary>
        /// _until is 0 while no window is open, and otherwise the frame at which it closes.
        /// </summary>
        public bool IsFresh => _until > 0;

        public void Watch(int frame, int count, KyBattlePlayerScore score)
        {
            // A window closes after its time or at the next use. Used in frame 100, it would last
            // until 250; a second use in frame 180 settles the first and opens a new one until
            // 330.
            if (_until > 0 && (frame >= _until || count > Count))
            {
                Damage += score.SentDamage - _damageBefore;
                Healed += score.Heal - _healedBefore;
                _until = 0;
            }
            // Without a new use no window opens. With one, the score is noted after the frame, so
            // damage from that same frame is not the card's.
            if (count == Count) return;
            Count = count;
            (_until, _damageBefore, _healedBefore) = (frame + Effect, score.SentDamage, score.Heal);
        }
    }
}
