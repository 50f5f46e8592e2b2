using System.Linq.Expressions;

namespace Pimm.Engine;

/// <summary>
/// A call of an agent's members as a tree writes it. It becomes code when it is first needed and then costs no more than
/// a call in C#: battles make millions of them.
/// </summary>
internal sealed class BehaviourCall<T>(Expression<Func<BehaviourAgent, T>> text)
{
    private Func<BehaviourAgent, T>? _code;

    public static BehaviourCall<T> Constant(T value) =>
        new(Expression.Lambda<Func<BehaviourAgent, T>>(Expression.Constant(value), Expression.Parameter(typeof(BehaviourAgent))));

    public T Invoke(BehaviourAgent agent) => (_code ??= text.Compile())(agent);

    /// <summary>Has the code ready for whoever calls first. Any thread may do this.</summary>
    public void Compile() => _code ??= text.Compile();
}
