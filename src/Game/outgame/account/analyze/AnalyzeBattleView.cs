using Main.Common;

namespace Main.Account.Analyze;

/// <summary>The parts of a screen for a hero's scores by period. It has no behaviour, and nothing leads to it.</summary>
public sealed class AnalyzeBattleView : MainContentView
{
    public Image? imgHero;
    public Sprite? imgHeroAll;
    public RadarPolygon? m_radarGraph;
    public TextLabel? txtPtBase, txtPtKill, txtPtSupport, txtPtGood;
    public Tweener? m_graphTween;
    public StringListPanel? m_periods;
    public CustomPaginator? m_paginator;
    public DropDown? drdHero;
}
