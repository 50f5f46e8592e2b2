using System.Globalization;

namespace Pimm.Game.Trials;

public enum State
{
    JoinIn,
    Wait,
}

/// <summary>Somebody who looks for a team or a clan.</summary>
public sealed class StepViewModel : ViewModel
{
    public BindableProperty<string> mName { get; } = new();

    public BindableProperty<string> mJob { get; } = new();

    public BindableProperty<int> mATK { get; } = new();

    public BindableProperty<float> mSuccessRate { get; } = new();

    public BindableProperty<State> mState { get; } = new();

    public void JoininCurrentTeam() => Tell("Team");

    public void JoininClan() => Tell("Clan");

    private void Tell(string where) => Log.Info(string.Create(
        CultureInfo.InvariantCulture, $"{mName.Value}加入当前{where}，职业：{mJob.Value},攻击力：{mATK.Value}成功率：{mSuccessRate.Value}"));
}

/// <summary>Somebody as a plain record, for whoever compares the two.</summary>
public sealed class Combatant
{
    public int Id { get; set; }

    public string Name { get; set; } = "";

    public string Job { get; set; } = "";

    public float SuccessRate { get; set; }

    public State State { get; set; }
}

/// <summary>Any value as an object.</summary>
public sealed class ValueObject(object? val = null)
{
    public object? val = val;
}
