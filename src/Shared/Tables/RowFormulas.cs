using System.Globalization;
using System.Reflection;
using System.Text.RegularExpressions;
using DynamicExpresso;

namespace Pimm.Shared.Tables;

/// <summary>
/// Lets one line of CSV stand for a whole curve. A cell such as "1..100" makes a row for each of these numbers, "1..100..5"
/// for every fifth; several of them make all combinations, the first column changing slowest. What stands in {braces} in such a line is worked out
/// for each row, from the numbers by the names of their columns: "{Cost(50 * Pow(mID, 1.7))}".
/// </summary>
internal static partial class RowFormulas
{
    /// <exception cref="FormatException">A range or formula has a mistake.</exception>
    public static IEnumerable<string[]> Expand(string[] line, IReadOnlyList<PropertyInfo> columns)
    {
        var ranges = line.Index().Where(cell => Ranges().IsMatch(cell.Item) && columns[cell.Index].PropertyType == typeof(int))
            .Select(cell => (cell.Index, Ends: Array.ConvertAll(cell.Item.Split(".."), end => Cells.Int(end)))).ToArray();
        if (ranges.Length == 0)
        {
            return [line];
        }

        IEnumerable<double[]> combinations = [[]];
        foreach (var (_, ends) in ranges)
        {
            if (ends[1] < ends[0])
            {
                throw new FormatException($"{ends[0]}..{ends[1]} counts backwards");
            }

            var step = ends.ElementAtOrDefault(2) is > 0 and var third ? third : 1;
            var numbers = Enumerable.Range(0, (ends[1] - ends[0]) / step + 1).Select(place => ends[0] + place * step);
            combinations = combinations.SelectMany(_ => numbers, (before, number) => (double[])[.. before, number]);
        }

        var parameters = Array.ConvertAll(ranges, range => new Parameter(columns[range.Index].Name, typeof(double)));
        var cells = line.Select((cell, index) => Cell(cell, columns[index], parameters)).ToArray();
        foreach (var (place, range) in ranges.Index())
        {
            cells[range.Index] = numbers => Text(numbers[place]);
        }

        return combinations.Select(numbers => Array.ConvertAll(cells, cell => cell(numbers)));
    }

    /// <summary>What a cell holds for given numbers.</summary>
    private static Func<double[], string> Cell(string cell, PropertyInfo column, Parameter[] parameters)
    {
        var formulas = Formulas().Matches(cell).Select(formula => formula.Value).Distinct()
            .ToDictionary(formula => formula, formula => Parse(formula[1..^1], parameters));
        return numbers => formulas.Count == 0 ? cell : Formulas().Replace(cell, formula =>
        {
            var value = (double)formulas[formula.Value].Invoke(Array.ConvertAll(numbers, number => (object)number));
            return Text(column.PropertyType == typeof(float) ? value : Whole(value));
        });
    }

    private static Lambda Parse(string formula, Parameter[] parameters)
    {
        try
        {
            return new Interpreter(InterpreterOptions.PrimitiveTypes)
                .SetFunction("Pow", Math.Pow)
                .SetFunction("Min", (Func<double, double, double>)Math.Min)
                .SetFunction("Max", (Func<double, double, double>)Math.Max)
                .SetFunction("Whole", Whole)
                .SetFunction("Cost", Cost)
                .Parse(formula, typeof(double), parameters);
        }
        catch (Exception mistake)
        {
            throw new FormatException($"{formula}: {mistake.Message}", mistake);
        }
    }

    [GeneratedRegex(@"^\d+\.\.\d+(\.\.[1-9]\d*)?$")]
    private static partial Regex Ranges();

    [GeneratedRegex(@"\{[^{}]+\}")]
    private static partial Regex Formulas();

    private static string Text(double value) => value.ToString("0.####", CultureInfo.InvariantCulture);

    /// <summary>Cuts the fraction off; what is a hair below a whole number is so only by rounding.</summary>
    private static double Whole(double value) => Math.Floor(value + 1e-6);

    /// <summary>A price that people can remember: from 100 up it has two leading digits.</summary>
    private static double Cost(double value)
    {
        var unit = value < 100 ? 1 : Math.Pow(10, Math.Floor(Math.Log10(value)) - 1);
        return Whole(value / unit) * unit;
    }
}
