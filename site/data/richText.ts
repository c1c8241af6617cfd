import { address } from './address.ts';

/** A text with everything that the block editor writes, as it writes it. */
export const richText = `<!-- wp:paragraph -->
<p>It&#8217;s sowing time! <a class="bp-suggestions-mention" href="${address}/members/mara/" data-value="mara" data-denotation-char="@">@mara</a> wrote down <strong>what worked</strong> last year, and <em>what didn&#8217;t</em>. More in <a href="${address}/about/">our story</a>.</p>
<!-- /wp:paragraph -->
<p></p>
<div class="wp-block-group"><div class="wp-block-group__inner-container is-layout-flow">
<h3 class="wp-block-heading">Before you start</h3>
<ul class="wp-block-list">
<li>Wash the trays</li>
<li>Sieve the compost, so that even the smallest seeds lie close to it</li>
</ul>
<ol class="wp-block-list">
<li>Sow thinly</li>
<li>Water from below</li>
</ol>
</div></div>
<blockquote class="wp-block-quote">
<p>One for the rook, one for the crow, one to rot and one to grow.</p>
<cite>Every grandmother</cite></blockquote>
<pre class="wp-block-code"><code>depth = 2 &#215; seed
gap   = 5 cm</code></pre>
<figure class="wp-block-table"><table class="has-fixed-layout"><thead><tr><th>Plant</th><th>Sow</th><th>Harvest</th></tr></thead><tbody><tr><td>Tomato</td><td>March</td><td>July to October</td></tr><tr><td>Bean</td><td colspan="2">May, ready in eight weeks</td></tr></tbody></table><figcaption class="wp-element-caption">Dates for a mild spring</figcaption></figure>
<figure class="wp-block-image size-large"><img loading="lazy" decoding="async" width="600" height="450" src="${address}/pictures/tomato-4.png?width=600" alt="Tomatoes" class="wp-image-4" srcset="${address}/pictures/tomato-4.png?width=600 600w, ${address}/pictures/tomato-4.png?width=300 300w" sizes="(max-width: 600px) 100vw, 600px" /><figcaption class="wp-element-caption">Last August</figcaption></figure>
<figure class="wp-block-image"><img src="${address}/files/leaf.svg" width="64" height="64" alt="A leaf" /></figure>
<figure class="wp-block-audio"><audio controls src="${address}/sounds/rain.mp3"></audio></figure>
<div class="wp-video"><video class="wp-video-shortcode" controls="controls"><source type="video/mp4" src="${address}/pictures/garden.mp4" /></video></div>
<figure class="wp-block-embed"><div class="wp-block-embed__wrapper">
<iframe title="Frost forecast" src="${address}/frost/?mobile-view-content=1" width="600" height="160"></iframe>
</div></figure>`;
