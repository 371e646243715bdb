/*
 * Turns a filter's text into a tree of nodes, keeps the tree under that text and runs it against a
 * set of tags. For a new text, characters become tokens, the tokens of one bracket level become a
 * row of pieces, and the row shrinks as operators absorb their neighbours. One position, passed by
 * reference, runs through all of this, so a nested bracket continues where its parent stopped.
 * Errors travel as exceptions up to the public method.
 */
using System;
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Answers whether an item's tags satisfy a filter: <c>'medicine' &amp; !'quest_item'</c>, with <c>|</c>, round brackets and
/// <c>~</c> for any item. A filter that doesn't read is logged at every use and nothing satisfies it.
/// </summary>
/// <remarks>Filters are authored and few, while one is asked for every item of a search: each is read once and kept.</remarks>
public static partial class TagLogicParser
{
    private static readonly Dictionary<string, Node> s_known = new();

    public static bool Evaluate(string source, HashSet<string> tags)
    {
        try
        {
            return GetTree(source).Evaluate(tags);
        }
        catch (Exception error)
        {
            Log.Error(error.Message);
            // Parsing and evaluation both end here when they throw, so a faulty filter gives false
            // even if it is a negation.
            return false;
        }
    }

    private static Node GetTree(string source)
    {
        if (!s_known.TryGetValue(source, out Node? tree))
        {
            int position = 0;
            tree = ComposeTree(source, ref position, primaryExpression: true);
            // Reached only when composing succeeded: a text that throws isn't kept and is parsed
            // again at its next use.
            s_known.Add(source, tree);
        }

        return tree;
    }

    private static void SkipSpaces(string source, ref int position)
    {
        while (position < source.Length && char.IsWhiteSpace(source[position]))
        {
            position++;
        }
    }

    private static Token NextToken(string source, out string tag, ref int position)
    {
        SkipSpaces(source, ref position);
        tag = "";
        if (position >= source.Length)
        {
            return Token.EOF;
        }

        switch (source[position++])
        {
            case '(':
                return Token.OpenRoundBracked;
            case ')':
                return Token.CloseRoundBracket;
            case '&':
                return Token.And;
            case '|':
                return Token.Or;
            case '!':
                return Token.Not;
            case '~':
                return Token.Any;
            case '\'':
                tag = ReadTag(source, ref position);
                return Token.Tag;
            default:
                throw new FormatException("Syntax error");
        }
    }

    private static string ReadTag(string source, ref int position)
    {
        // The position is already past the opening quote. For 'medicine' at the start of a text it
        // is 1, the closing quote is found at 9, and reading goes on at 10.
        int end = source.IndexOf('\'', position);
        if (end < 0)
        {
            throw new FormatException("Expected '''");
        }

        string tag = source[position..end];
        position = end + 1;
        return tag;
    }

    /// <summary>Reads one bracket level: first all its operands and operators in a row, then what each operator takes.</summary>
    private static Node ComposeTree(string source, ref int position, bool primaryExpression)
    {
        var pieces = new List<Piece>();
        while (true)
        {
            Token token = NextToken(source, out string tag, ref position);
            switch (token)
            {
                case Token.OpenRoundBracked:
                    // The nested call consumes its own closing bracket and returns a bound node,
                    // so the piece carries no operator and counts as a finished operand.
                    pieces.Add(new Piece(ComposeTree(source, ref position, primaryExpression: false)));
                    break;
                case Token.Tag:
                    pieces.Add(new Piece(new TagNode(tag)));
                    break;
                case Token.Any:
                    pieces.Add(new Piece(new AnyNode()));
                    break;
                case Token.Not:
                    pieces.Add(new Piece(new NotNode(), token));
                    break;
                case Token.And or Token.Or:
                    pieces.Add(new Piece(new BinaryNode(token), token));
                    break;
                case Token.EOF when !primaryExpression:
                    throw new FormatException("Expected ')'");
                case Token.EOF:
                case Token.CloseRoundBracket when !primaryExpression:
                    return Bind(pieces);
            }
        }
    }

    /// <summary>
    /// Precedence comes from the order of the passes, Not before And before Or: 'a' | 'b' &amp;
    /// !'c' becomes 'a' | ('b' &amp; (!'c')).
    /// </summary>
    private static Node Bind(List<Piece> pieces)
    {
        // Right to left, so that in !!'a' the inner Not has its operand before the outer one takes
        // it.
        for (int i = pieces.Count - 1; i >= 0; i--)
        {
            if (pieces[i].Operator == Token.Not)
            {
                ((NotNode)pieces[i].Node).Node = Take(pieces, i + 1);
            }
        }

        BindPairs(pieces, Token.And);
        BindPairs(pieces, Token.Or);
        // An empty text or an empty bracket leaves no pieces and is an error, not a filter that
        // lets everything through.
        return pieces.Count > 0 ? pieces[0].Node : throw new FormatException("The filter is empty");
    }

    private static void BindPairs(List<Piece> pieces, Token operation)
    {
        for (int i = pieces.Count - 1; i >= 0; i--)
        {
            if (pieces[i].Operator == operation)
            {
                var node = (BinaryNode)pieces[i].Node;
                // The right operand goes first: removing the left one shifts the operator down a
                // place, and i + 1 would then miss.
                node.Right = Take(pieces, i + 1);
                node.Left = Take(pieces, i - 1);
                // The operator now sits at i - 1, so this step and the loop's own pass over it. In
                // 'a' & 'b' & 'c', i goes from 3 to 1, where the first And takes the second as its
                // right side.
                i--;
            }
        }
    }

    /// <summary>
    /// Removes the operand from the row as it hands it over, so no two operators can claim the same
    /// piece.
    /// </summary>
    private static Node Take(List<Piece> pieces, int place)
    {
        if (place < 0 || place >= pieces.Count)
        {
            throw new FormatException("An operand is missing");
        }

        Node node = pieces[place].Node;
        pieces.RemoveAt(place);
        return node;
    }

    /// <summary>A node in its row. The operator is set while it still lacks its operands.</summary>
    private readonly record struct Piece(Node Node, Token? Operator = null);
}
